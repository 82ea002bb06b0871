/**
 * Makes the five effect files of `public/fx/`. They are committed: run this only to change them. It needs
 * `ffmpeg` and Chromium.
 *
 *   node scripts/fx/make.mjs            all five
 *   node scripts/fx/make.mjs gold buzz  some of them
 */
import { spawnSync } from 'node:child_process';
import { mkdirSync, statSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { chromium } from 'playwright-core';
import { createServer } from 'vite';
import { ensureChromium } from '../chromium.mjs';
import { makeHum, makeThunder, RATE, toPcm } from './sounds.mjs';

/**
 * The URL of a folder ends in a slash, and the paths put together from ROOT rely on it.
 */
const ROOT = fileURLToPath(new URL('../..', import.meta.url));
const TARGET = `${ROOT}public/fx/`;
const PORT = Number(process.env.PORT ?? 4150);

const encode = (input, options, file) => {
  const run = spawnSync('ffmpeg', ['-v', 'error', '-y', ...options, `${TARGET}${file}`], { input });
  // If ffmpeg can't be started at all, the status is null and there is no stderr; then run.error
  // tells why.
  if (run.status !== 0)
    throw new Error(`ffmpeg could not make ${file}: ${run.stderr ?? run.error}`);
  console.log(`${file}  ${(statSync(`${TARGET}${file}`).size / 1024).toFixed(0)} KB`);
};

const bytesOf = dataUrl => Buffer.from(dataUrl.split(',')[1], 'base64');

/**
 * Returns a work to be run later with the page. The drawing is called by name, since it lives in
 * the browser, where draw is a global.
 */
const picture = (draw, file, quality) => async page => {
  const png = bytesOf(await page.evaluate(`draw.${draw}()`));
  encode(png, ['-f', 'png_pipe', '-i', '-', '-c:v', 'libwebp', '-quality', `${quality}`], file);
};

const footage = async page => {
  const { fps, seconds } = await page.evaluate('draw.FOOTAGE');
  const frames = [];
  // Fetched one at a time, 60 frames for two seconds. The PNGs are simply joined, and ffmpeg's
  // image2pipe takes them apart again.
  for (let frame = 0; frame < fps * seconds; frame++) {
    frames.push(bytesOf(await page.evaluate(`draw.drawFootage(${frame})`)));
  }
  const x264 = ['-c:v', 'libx264', '-preset', 'veryslow', '-crf', '27', '-pix_fmt', 'yuv420p'];
  const input = ['-f', 'image2pipe', '-framerate', `${fps}`, '-c:v', 'png', '-i', '-'];
  encode(Buffer.concat(frames), [...input, ...x264, '-movflags', '+faststart', '-an'], 'bolt.mp4');
};

/**
 * Sounds are computed here in Node, so this work ignores the page it is given.
 */
const sound = (make, file) => () => {
  const input = ['-f', 's16le', '-ar', `${RATE}`, '-ac', '1', '-i', '-'];
  encode(toPcm(make()), [...input, '-c:a', 'libmp3lame', '-b:a', '96k'], file);
};

const WORKS = {
  bolt: footage,
  gold: picture('drawGold', 'gold.webp', 60),
  frame: picture('drawFrame', 'frame.webp', 80),
  buzz: sound(makeHum, 'buzz.mp3'),
  thunder: sound(makeThunder, 'thunder.mp3'),
};

const wanted = process.argv.slice(2);
mkdirSync(TARGET, { recursive: true });
/**
 * The drawing imports TypeScript by paths from the root, which a browser can't load by itself:
 * Vite serves and translates it.
 */
const server = await createServer({
  root: ROOT,
  configFile: false,
  logLevel: 'error',
  server: { port: PORT, host: '127.0.0.1', hmr: false },
});
await server.listen();
const browser = await chromium.launch({ executablePath: ensureChromium(), args: ['--no-sandbox'] });
try {
  const page = await browser.newPage();
  // The script is opened as a page only to be at the server's address; nothing runs yet. The
  // import on the next line loads it as a module and puts its exports on window.
  await page.goto(`${server.resolvedUrls.local[0]}scripts/fx/draw.js`);
  await page.evaluate("import('/scripts/fx/draw.js').then(draw => { window.draw = draw; })");
  // One after another, in the order asked for, as all the works share one page.
  for (const name of wanted.length ? wanted : Object.keys(WORKS)) await WORKS[name](page);
} finally {
  // Both must be closed even after a failure, as an open server would keep Node running.
  await browser.close();
  await server.close();
}

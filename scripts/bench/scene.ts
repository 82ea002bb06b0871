import { type Browser, chromium, type Page } from 'playwright-core';
import { createServer } from 'vite';
import { ensureChromium } from '../chromium.mjs';
import { type Figures, median } from '../figures';

/** As slow as a cheap phone. */
const SLOWDOWN = 4;
const RUNS = 5;
const ROUNDS = 10;
const CARDS_AT_ONCE = 5;

const STAGE = 'scripts/fx/stage.html';
const LOOK = `{ colors: ['#d4102a', '#0b5fd0'], choice: 'home', seed: 4711, media: true }`;

/** Notes every frame and what its callbacks took, and counts the timers that wait. */
const WATCH = `
  window.frames_ = [];
  const nextFrame = requestAnimationFrame.bind(window);
  window.requestAnimationFrame = draw => nextFrame(now => {
    const start = performance.now();
    draw(now);
    frames_.push({ now, script: performance.now() - start });
  });
  window.waiting = new Set();
  const wait = setTimeout.bind(window);
  const forget = clearTimeout.bind(window);
  window.setTimeout = (action, ms) => {
    const timer = wait(() => { waiting.delete(timer); action(); }, ms);
    waiting.add(timer);
    return timer;
  };
  window.clearTimeout = timer => { waiting.delete(timer); forget(timer); };
`;

interface Frame {
  now: number;
  script: number;
}

const openStage = async (
  browser: Browser,
  origin: string,
  options: string,
  scale = 1,
): Promise<Page> => {
  const viewport = { width: 390, height: 844 };
  const context = await browser.newContext({ viewport, deviceScaleFactor: scale });
  const page = await context.newPage();
  await page.addInitScript(WATCH);
  await page.goto(`${origin}${STAGE}?${options}`);
  await page.waitForFunction('window.isReady');
  // The textures are made in quiet moments.
  await page.waitForTimeout(1500);
  return page;
};

/** The longest time without a new picture, and what one takes to draw, on a slow phone, in ms. */
const timeScene = async (page: Page): Promise<{ gap: number; script: number }> => {
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  const longest: number[] = [];
  const scripts: number[] = [];
  for (let run = 0; run < RUNS; run++) {
    const frames = (await page.evaluate(`(async () => {
      frames_.length = 0;
      await scene.playShatter(document.querySelector('.mcard'), ${LOOK});
      return frames_;
    })()`)) as Frame[];
    const gaps = frames.slice(1).map(({ now }, place) => now - frames[place]!.now);
    longest.push(Math.max(...gaps));
    scripts.push(...frames.map(({ script }) => script));
    await page.waitForTimeout(300);
  }
  await page.context().close();
  return { gap: median(longest), script: median(scripts) };
};

interface Counts {
  nodes: number;
  listeners: number;
  timers: number;
  layers: number;
}

const count = async (page: Page): Promise<Counts> => {
  const session = await page.context().newCDPSession(page);
  await session.send('Performance.enable');
  await session.send('HeapProfiler.collectGarbage');
  const { metrics } = await session.send('Performance.getMetrics');
  const metric = (name: string): number => metrics.find(entry => entry.name === name)?.value ?? 0;
  await session.detach();
  return {
    nodes: metric('Nodes'),
    listeners: metric('JSEventListeners'),
    timers: (await page.evaluate('waiting.size')) as number,
    layers: (await page.evaluate(
      `document.querySelectorAll('canvas, video, .shx, [data-torn]').length`,
    )) as number,
  };
};

const playAll = (page: Page): Promise<unknown> =>
  page.evaluate(`Promise.all([...document.querySelectorAll('.mcard')].map(card =>
    scene.playShatter(card, ${LOOK})))`);

/** What more there is in the page after 50 scenes than after the first ones. */
const countLeftovers = async (page: Page): Promise<Counts> => {
  await playAll(page);
  await page.waitForTimeout(500);
  const before = await count(page);
  for (let round = 0; round < ROUNDS; round++) await playAll(page);
  await page.waitForTimeout(500);
  const after = await count(page);
  await page.context().close();
  return {
    nodes: after.nodes - before.nodes,
    listeners: after.listeners - before.listeners,
    timers: after.timers - before.timers,
    layers: after.layers - before.layers,
  };
};

/** The lock-in scene in a browser without a graphics card. */
export default async function scene(): Promise<Figures> {
  const server = await createServer({
    logLevel: 'error',
    server: { port: 0, hmr: false, fs: { allow: ['scripts/fx'] } },
  });
  await server.listen();
  const origin = server.resolvedUrls?.local[0] ?? '';
  const browser = await chromium.launch({
    executablePath: ensureChromium(),
    args: ['--no-sandbox', '--autoplay-policy=no-user-gesture-required'],
  });
  try {
    const medium = await timeScene(await openStage(browser, origin, 'gfx=medium'));
    const sharp = await timeScene(await openStage(browser, origin, 'gfx=medium', 2));
    const low = await timeScene(await openStage(browser, origin, 'gfx=low'));
    const left = await countLeftovers(
      await openStage(browser, origin, `gfx=medium&cards=${CARDS_AT_ONCE}`),
    );
    return {
      'medium, scale 1, slow phone: longest gap, ms': medium.gap,
      'medium, scale 1, slow phone: median script, ms': medium.script,
      'medium, scale 2, slow phone: longest gap, ms': sharp.gap,
      'medium, scale 2, slow phone: median script, ms': sharp.script,
      'low, slow phone: longest gap, ms': low.gap,
      'nodes left after 50 scenes': left.nodes,
      'listeners left after 50 scenes': left.listeners,
      'timers left after 50 scenes': left.timers,
      'canvases, clips and layers left after 50 scenes': left.layers,
    };
  } finally {
    await browser.close();
    await server.close();
  }
}

import { spawnSync } from 'node:child_process';
import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { clubOfCode } from '../season/clubs';
import { toPng } from './png';
import { drawRivalry } from './rivalry';

/** Makes `clips/1.webm` anew, a loop of three seconds. It needs ffmpeg, which a running backend does not. */
const FRAMES = 60;
const FRAMES_PER_SECOND = 20;

const folder = await mkdtemp(join(tmpdir(), 'trovalo-clip-'));
const [home, away] = [clubOfCode('LIV'), clubOfCode('MUN')];
for (let n = 0; n < FRAMES; n++) {
  const frame = await toPng(drawRivalry(home, away, n / FRAMES), 480);
  await writeFile(join(folder, `${String(n).padStart(2, '0')}.png`), frame);
}
const target = new URL('clips/1.webm', import.meta.url).pathname;
const input = ['-framerate', String(FRAMES_PER_SECOND), '-i', join(folder, '%02d.png')];
const coding = ['-c:v', 'libvpx-vp9', '-crf', '40', '-b:v', '0', '-pix_fmt', 'yuv420p', '-an'];
spawnSync('ffmpeg', ['-y', '-loglevel', 'error', ...input, ...coding, target], {
  stdio: 'inherit',
});
await rm(folder, { recursive: true });

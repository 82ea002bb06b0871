import { spawnSync } from 'node:child_process';
import { mkdtemp, readFile, rename, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { clubOfCode } from '../football/clubs';
import { drawGoalScene, GOAL_SCENE_SECONDS } from './goalScene';
import { toPng } from './png';
import { drawRivalry } from './rivalry';

/** `node --import tsx backend/pictures/makeClip.ts` makes the clips anew. It needs ffmpeg, which the server does not. */
const CLIPS = new URL('clips/', import.meta.url).pathname;
const FRAMES_PER_SECOND = 20;

const film = async (
  seconds: number,
  width: number,
  draw: (share: number) => string,
  coding: readonly string[],
): Promise<void> => {
  const folder = await mkdtemp(join(tmpdir(), 'trovalo-clip-'));
  const frames = seconds * FRAMES_PER_SECOND;
  for (let n = 0; n < frames; n++) {
    const frame = await toPng(draw(n / frames), { width });
    await writeFile(join(folder, `${String(n).padStart(3, '0')}.png`), frame);
  }
  const input = ['-framerate', String(FRAMES_PER_SECOND), '-i', join(folder, '%03d.png')];
  const options = ['-y', '-loglevel', 'error', ...input, '-pix_fmt', 'yuv420p', '-an', ...coding];
  spawnSync('ffmpeg', options, { cwd: CLIPS, stdio: 'inherit' });
  await rm(folder, { recursive: true });
};

const [home, away] = [clubOfCode('LIV'), clubOfCode('MUN')];
const vp9 = ['-c:v', 'libvpx-vp9', '-crf', '40', '-b:v', '0'];
await film(3, 480, share => drawRivalry(home, away, { phase: share }), [...vp9, '1.webm']);

// The stream's list names parts of one file, and that file plays by itself as well.
const h264 = ['-c:v', 'libx264', '-preset', 'veryslow', '-crf', '29', '-g', '40'];
const stream = ['-hls_time', '2', '-hls_playlist_type', 'vod', '-hls_segment_type', 'fmp4'];
const scene = (share: number): string => drawGoalScene(share * GOAL_SCENE_SECONDS);
await film(GOAL_SCENE_SECONDS, 640, scene, [
  ...h264,
  ...stream,
  ...['-hls_flags', 'single_file', '2.m3u8'],
]);
await rename(join(CLIPS, '2.m4s'), join(CLIPS, '2.mp4'));
const list = await readFile(join(CLIPS, '2.m3u8'), 'utf8');
await writeFile(join(CLIPS, '2.m3u8'), list.replaceAll('2.m4s', '2.mp4'));

import { mkdtemp, rename, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { lockFolder } from './folderLock';

let folder: string;
beforeEach(async () => {
  folder = await mkdtemp(join(tmpdir(), 'trovalo-lock-'));
});
afterEach(async () => {
  vi.unstubAllEnvs();
  await rm(folder, { recursive: true });
});

test('a folder in use is refused, wherever the other program keeps its temporary files', async () => {
  const unlock = await lockFolder(folder);
  vi.stubEnv('TMPDIR', '/nowhere');
  await expect(lockFolder(folder)).rejects.toThrow('Another Trovalo already uses the data');
  await unlock();
  await (await lockFolder(folder))();
});

test('after a power cut the folder is free, and when many start at once, one gets it', async () => {
  const unlock = await lockFolder(folder);
  const lock = join(folder, 'lock');
  await rename(lock, `${lock}.kept`);
  await unlock();
  await rename(`${lock}.kept`, lock);

  const tries = await Promise.allSettled(Array.from({ length: 8 }, () => lockFolder(folder)));
  const won = tries.flatMap(one => (one.status === 'fulfilled' ? [one.value] : []));
  expect(won).toHaveLength(1);
  await won[0]!();
});

/*
 * Lays out a data folder as a crash at different moments of a restore would leave it, lets the
 * restore be ended, and compares all files with what should be there. Files with O are from before
 * the restore, those with N come from the backup.
 */
import { mkdir, mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { endTornRestore } from './restore';

let folder: string;
beforeEach(async () => {
  folder = await mkdtemp(join(tmpdir(), 'trovalo-restore-'));
  vi.spyOn(console, 'log').mockImplementation(() => {});
});
afterEach(() => rm(folder, { recursive: true }));

/** Each file holds the letter that follows its name. */
const lay = async (files: string): Promise<void> => {
  for (const file of files.split(' ')) {
    const [name = '', text = ''] = file.split('=');
    await mkdir(dirname(join(folder, name)), { recursive: true });
    await writeFile(join(folder, name), text);
  }
};
const found = async (): Promise<string> => {
  // The recursive listing has folders in it too, which can't be read as files.
  const files = await readdir(folder, { recursive: true, withFileTypes: true });
  const lines = files
    .filter(file => file.isFile())
    .map(async ({ parentPath, name }) => {
      const path = join(parentPath, name);
      return `${path.slice(folder.length + 1)}=${await readFile(path, 'utf8')}`;
    });
  // The order of a listing is not fixed, so expected texts have to be in sorted order as well.
  return (await Promise.all(lines)).sort().join(' ');
};

const WHOLE = 'restored.2027-01-02';
/**
 * Bears the same time as `WHOLE`, because the folder for replaced files is named after the restore
 * it belongs to.
 */
const OLD = 'replaced-2027-01-02';
const DONE = `blobs/a.png=N push.keys=N ${OLD}/push.keys=O ${OLD}/tree.journal=O tree.journal=N`;

test.each([
  ['while it was unpacked', 'tree.journal=O restored.new/tree.journal=N', 'tree.journal=O'],
  [
    'before anything had moved',
    `tree.journal=O push.keys=O ${WHOLE}/tree.journal=N ${WHOLE}/push.keys=N ${WHOLE}/blobs/a.png=N`,
    DONE,
  ],
  [
    'between the old files and the new',
    `${OLD}/tree.journal=O ${OLD}/push.keys=O blobs/a.png=N push.keys=N ${WHOLE}/tree.journal=N`,
    DONE,
  ],
])('a restore that was cut short %s', async (_, before, after) => {
  await lay(before);
  await endTornRestore(folder);
  expect(await found()).toBe(after);
  // `found` lists only files, so an empty folder left behind would show up only here.
  expect((await readdir(folder)).filter(name => name.startsWith('restored'))).toEqual([]);
});

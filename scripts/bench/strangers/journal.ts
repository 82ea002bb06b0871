import { mkdtemp, open, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { JOURNAL } from '../../../backend/database/journal';
import { openTreeStore } from '../../../backend/database/treeStore';

/** Opens a file longer than a program can hold: as many pictures as fit, changed again and again. */

const BYTES = 2.2 * 1024 ** 3;
const PICTURES = 4000;
const PICTURE = 'A'.repeat(40_000);
const AT_ONCE = 100;

const folder = await mkdtemp(join(tmpdir(), 'trovalo-bench-'));
try {
  const file = await open(join(folder, JOURNAL), 'w');
  for (let size = 0, count = 0; size < BYTES; count += AT_ONCE) {
    const lines = Array.from({ length: AT_ONCE }, (_, place) => {
      const path = `app_data/profileblobs/p${(count + place) % PICTURES}`;
      return `${JSON.stringify([path, PICTURE + count])}\n`;
    }).join('');
    await file.appendFile(lines);
    size += lines.length;
  }
  await file.close();
  const start = performance.now();
  const tree = await openTreeStore(folder);
  const ms = performance.now() - start;
  await tree.close();
  process.send!(ms);
} finally {
  await rm(folder, { recursive: true, force: true });
}

/*
 * Compares the pinned runtime address and checksums with the installed onnxruntime-web package, so
 * that an update of one without the other fails.
 */
import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { expect, test } from 'vitest';
import { CUTOUT_MODEL_SETTINGS } from './settings';

test('the page runs the very release that the tests run', () => {
  const folder = dirname(fileURLToPath(import.meta.resolve('onnxruntime-web')));
  const { version } = JSON.parse(readFileSync(join(folder, '../package.json'), 'utf8'));
  // The slash ends the version, so 1.31.1 can't match 1.31.10.
  expect(CUTOUT_MODEL_SETTINGS.runtime).toContain(`@${version}/`);
  for (const [name, checksum] of Object.entries(CUTOUT_MODEL_SETTINGS.runtimeFiles)) {
    const hash = createHash('sha384')
      .update(readFileSync(join(folder, name)))
      .digest('base64');
    expect(checksum, name).toBe(`sha384-${hash}`);
  }
});

import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { build, type Plugin, type Rolldown } from 'vite';
import { expect, onTestFinished, test } from 'vitest';
import { oneWordMore } from '../../tests/support/oneWordMore';

test('a release that changes one page renames the file that holds it, nothing else', async () => {
  const outDir = await mkdtemp(join(tmpdir(), 'trovalo-release-'));
  onTestFinished(() => rm(outDir, { recursive: true }));
  const filesWith = async (...plugins: Plugin[]): Promise<string[]> => {
    const options = { logLevel: 'silent', plugins, build: { outDir, write: false } } as const;
    const { output } = (await build(options)) as Rolldown.RolldownOutput;
    return output.map(({ fileName }) => fileName).filter(name => name.startsWith('assets/'));
  };
  const before = await filesWith();
  const after = await filesWith(oneWordMore('/PredictPage.tsx'));
  expect(after.filter(name => !before.includes(name))).toEqual([
    expect.stringMatching(/picks-.+\.js$/),
  ]);
});

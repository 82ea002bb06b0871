import { build, type Plugin, type Rolldown } from 'vite';
import { expect, test } from 'vitest';
import { oneWordMore } from '../../tests/support/oneWordMore';

type Files = ReadonlyMap<string, Rolldown.OutputChunk | Rolldown.OutputAsset>;

const filesWith = async (...plugins: Plugin[]): Promise<Files> => {
  const built = await build({ logLevel: 'silent', plugins, build: { write: false } });
  return new Map((built as Rolldown.RolldownOutput).output.map(file => [file.fileName, file]));
};

const importsOf = (files: Files, name: string): readonly string[] => {
  const file = files.get(name);
  return file?.type === 'chunk' ? file.imports : [];
};

/** A file, and all those that have to arrive before it runs. */
const neededBy = (files: Files, name: string, found = new Set<string>()): Set<string> => {
  if (found.has(name)) return found;
  found.add(name);
  for (const other of importsOf(files, name)) neededBy(files, other, found);
  return found;
};

const plainNames = (names: Iterable<string>): string[] =>
  [...names].map(name => name.replace(/^assets\/|-[\w-]{8}\.js$/g, '')).sort();

const withoutPart = (name: string): string => plainNames([name])[0]!.replace(/-\d$/, '');

test('a release renames only what changed, and no first picture waits for what it doesn’t need', async () => {
  const files = await filesWith();
  const scripts = [...files.keys()].filter(name => name.endsWith('.js'));
  // Files that wait for one another would run before what they need is there.
  const waiting = scripts.filter(name =>
    importsOf(files, name).some(other => neededBy(files, other).has(name)),
  );
  expect(waiting).toEqual([]);
  /** What has to be there before all parts of a file can run, with the file itself. */
  const needs = (file: string): string[] => {
    const found = new Set<string>();
    for (const name of scripts) if (withoutPart(name) === file) neededBy(files, name, found);
    return [...new Set([...found].map(withoutPart))].sort();
  };
  expect(needs('sign-in')).toEqual(['entry', 'rolldown-runtime', 'sign-in']);
  expect(needs('home')).toEqual(['entry', 'home', 'rolldown-runtime']);
  for (const page of ['company', 'picks']) {
    expect(needs(page)).not.toContainEqual(expect.stringMatching(/^(alerts|football|pop-ups)$/));
  }

  const after = await filesWith(oneWordMore('/PredictPage.tsx'));
  const renamed = [...after.keys()].filter(name => name.startsWith('assets/') && !files.has(name));
  expect(plainNames(renamed)).toEqual([expect.stringMatching(/^picks(-\d)?$/)]);
});

/*
 * Reads each style sheet under `src` and fails when a style module names an animation that a plain
 * sheet defines and the module itself doesn't, unless the name stands in `global()`. The names
 * from the plain sheets are gathered first, then the animation values of each module are held
 * against them.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';

const SRC = join(import.meta.dirname, '../src');
const NAMES = /@keyframes\s+([\w-]+)/g;

const framesOf = (text: string): string[] => [...text.matchAll(NAMES)].map(([, name]) => name!);

/** A style module hashes the names of animations: one that lies elsewhere runs only as `global(name)`. */
test('every animation in a style module is its own, or a global one by that word', () => {
  const sheets = readdirSync(SRC, { recursive: true, encoding: 'utf8' })
    .filter(file => file.endsWith('.css'))
    .map(file => ({ file, text: readFileSync(join(SRC, file), 'utf8') }));
  const isModule = ({ file }: { file: string }): boolean => file.endsWith('.module.css');
  const shared = new Set(sheets.filter(sheet => !isModule(sheet)).flatMap(s => framesOf(s.text)));

  const still = sheets.filter(isModule).flatMap(({ file, text }) => {
    const own = new Set(framesOf(text));
    // Takes each word of the value, with shared names in `global()` blanked out first: `spin 1s
    // linear` gives spin, 1s and linear. Times and easings drop out below, as long as no plain
    // sheet has keyframes of that name.
    const used = [...text.matchAll(/animation(?:-name)?:\s*([^;]+)/g)].flatMap(([, value = '']) => [
      ...value
        .replaceAll(/global\(([\w-]+)\)/g, (_, name) => (shared.has(name) ? '' : name))
        .matchAll(/[\w-]+/g),
    ]);
    const lost = used.map(([name]) => name).filter(name => shared.has(name) && !own.has(name));
    return lost.map(name => `${file}: ${name}`);
  });
  expect(still).toEqual([]);
});

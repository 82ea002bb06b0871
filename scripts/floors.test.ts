/*
 * Guards the layers of the program by reading its sources as text. For each house in the table,
 * one test follows the relative imports of its files and another compares its folders with the
 * table. A further test applies the same floors of src to style sheets: it first collects which
 * folder defines a class, then looks for sheets that name a class from a floor they may not know.
 * The cases at the end try both checkers on small made-up inputs.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { describe, expect, test } from 'vitest';

/**
 * From the ground up: a folder imports only from floors below its own, and those on one floor don't see each other.
 * Files that lie loose in a house are its roof.
 */
const HOUSES: Readonly<Record<string, readonly (readonly string[])[]>> = {
  src: [
    ['domain'],
    ['providers'],
    ['core'],
    ['effects'],
    ['football', 'photos'],
    ['card'],
    ['match', 'you', 'games'],
    ['clubs'],
    ['predict'],
    ['home', 'admin', 'health'],
    ['shell'],
  ],
  'src/domain': [
    ['base'],
    ['match'],
    ['people'],
    ['clubs'],
    ['picks'],
    ['rooms'],
    ['alerts'],
    ['app'],
    ['health'],
  ],
  'src/core': [
    ['device'],
    ['line'],
    ['loading'],
    ['pictures'],
    ['database'],
    ['look', 'page'],
    ['session'],
    ['reports'],
    ['stores'],
    ['push', 'ui'],
  ],
  backend: [
    ['base', 'football'],
    ['database'],
    ['accounts', 'pictures'],
    ['push', 'tables'],
    ['jobs', 'opening'],
    ['api'],
  ],
};
const ROOT = join(import.meta.dirname, '..');
/**
 * Only relative paths in single quotes count, whether after from, a bare import or a dynamic one.
 * Packages are left alone.
 */
const IMPORT = /(?:from|import|import\()\s*'(\.[^']+)'/g;

/** The imports that lead from a file to its own floor or one above. */
const climbs = (house: string, file: string, text: string): string[] => {
  const floors = HOUSES[house]!;
  // A path without a folder is on the roof, above the last floor: in src that is 11, so '../main'
  // is too high for everyone. An unlisted folder gets -1 and would pass as the lowest; the test
  // for missing folders catches it.
  const floorOf = (path: string): number => {
    const [folder, ...inside] = path.split('/');
    return inside.length ? floors.findIndex(floor => floor.includes(folder!)) : floors.length;
  };
  return [...text.matchAll(IMPORT)].flatMap(([, target = '']) => {
    const to = join(dirname(file), target);
    // A path that still starts with '../' after joining has left the house. Imports between the
    // folders of src/domain and src/core are checked in their own house, but what leads out of
    // them only under src.
    const isAtHome = to.startsWith('../') || to.split('/')[0] === file.split('/')[0];
    return isAtHome || floorOf(to) < floorOf(file) ? [] : [`${file} imports ${target}`];
  });
};

describe.each(Object.entries(HOUSES))('%s', (house, floors) => {
  // The slash leaves out loose files: the roof may import from anywhere.
  const files = readdirSync(join(ROOT, house), { recursive: true, encoding: 'utf8' }).filter(file =>
    /\/.*\.tsx?$/.test(file),
  );

  test('no folder imports from its own floor or one above', () => {
    // In src the tests keep to the floors too. In the other houses a test may reach up.
    const program = house === 'src' ? files : files.filter(file => !/\.test\.tsx?$/.test(file));
    const found = program.flatMap(file =>
      climbs(house, file, readFileSync(join(ROOT, house, file), 'utf8')),
    );
    expect(found).toEqual([]);
  });

  test('every folder has a floor', () => {
    const folders = new Set(files.map(file => file.split('/')[0]!));
    // This fails both ways: for a folder that the table lacks, and for a listed one that holds no
    // TypeScript.
    expect([...folders].sort()).toEqual(floors.flat().sort());
  });
});

/** Those that the whole page hears: a module's classes are its own, but for those that it calls global. */
const selectorsOf = (sheet: string, text: string): string[] => {
  const rules = text.replace(/\/\*[\s\S]*?\*\/|"[^"]*"/g, '').matchAll(/([^{};]+)\{/g);
  const selectors = [...rules].map(([, selector = '']) => selector.trim());
  if (!sheet.endsWith('.module.css')) return selectors.filter(one => !one.startsWith('@'));
  // Allows one pair of brackets inside: ':global(.app:has(.on))' gives '.app:has(.on)'.
  const shared = /:global\(((?:[^()]|\([^()]*\))*)\)/g;
  return selectors.flatMap(one => [...one.matchAll(shared)].map(([, inner = '']) => inner));
};

type Sheets = Readonly<Record<string, string>>;

/** The sheets that dress what a folder on their own floor or above has defined. */
const meddlers = (sheets: Sheets): string[] => {
  const floorOf = (folder: string): number =>
    HOUSES.src!.findIndex(floor => floor.includes(folder));
  const folderOf = (sheet: string): string => sheet.split('/')[0]!;
  const definedIn = new Map<string, string[]>();
  for (const [sheet, text] of Object.entries(sheets)) {
    if (sheet.endsWith('.module.css')) continue;
    for (const one of selectorsOf(sheet, text).flatMap(selector => selector.split(','))) {
      // Only a class that stands alone defines a name: '.app' does, '.app:has(.room)' merely uses
      // it.
      const name = /^\.([\w-]+)$/.exec(one.trim())?.[1];
      if (name) definedIn.set(name, [...(definedIn.get(name) ?? []), folderOf(sheet)]);
    }
  }
  return Object.entries(sheets).flatMap(([sheet, text]) => {
    const own = folderOf(sheet);
    const named = selectorsOf(sheet, text)
      .join()
      .matchAll(/\.([a-z][\w-]*)/gi);
    return [...new Set([...named].map(([, name = '']) => name))].flatMap(name => {
      // A name that no plain sheet defines counts as the sheet's own, so it is not reported. Where
      // several folders define it, one that is near enough will do.
      const folders = definedIn.get(name) ?? [own];
      const isNear = folders.some(folder => folder === own || floorOf(folder) < floorOf(own));
      return isNear ? [] : [`${sheet} names .${name} of ${folders[0]}`];
    });
  });
};

test('a style sheet names only classes of its own folder or of floors below', () => {
  const src = join(ROOT, 'src');
  const sheets = readdirSync(src, { recursive: true, encoding: 'utf8' }).filter(file =>
    /\/.*\.css$/.test(file),
  );
  const texts = sheets.map(sheet => [sheet, readFileSync(join(src, sheet), 'utf8')]);
  expect(meddlers(Object.fromEntries(texts))).toEqual([]);
});

// The sheet in each case lies in match, on floor 6. There .app belongs to shell on floor 10 and is
// reported, .card belongs to core on floor 2 and is fine, and a module's own .app is a different
// class.
test.each([
  ['match/a.css', '.app:has(.room) > .note {}', ['match/a.css names .app of shell']],
  [
    'match/a.module.css',
    ':global(.app:has(.on)) .note {}',
    ['match/a.module.css names .app of shell'],
  ],
  ['match/a.module.css', '.app {}', []],
  ['match/a.css', '.card .room {}', []],
])('%s with %s', (sheet, text, found) => {
  expect(meddlers({ 'shell/a.css': '.app {}', 'core/a.css': '.card {}', [sheet]: text })).toEqual(
    found,
  );
});

test.each([
  ['card/MatchCard.tsx', "import { go } from '../match/go';", 1],
  ['match/go.ts', "const load = () => import('../you/bell');", 1],
  ['match/go.ts', "import { fold } from './fold';\nimport { a } from '../core/a';", 0],
  ['match/go.ts', "import { root } from '../main';", 1],
])('%s with %s: %i', (file, text, found) => {
  expect(climbs('src', file, text)).toHaveLength(found);
});

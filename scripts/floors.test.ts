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
  backend: [
    ['base', 'football'],
    ['database'],
    ['accounts', 'pictures'],
    ['push', 'tables', 'mail'],
    ['jobs', 'opening'],
    ['api'],
  ],
};
const ROOT = join(import.meta.dirname, '..');
const IMPORT = /(?:from|import|import\()\s*'(\.[^']+)'/g;

/** The imports that lead from a file to its own floor or one above. */
const climbs = (house: string, file: string, text: string): string[] => {
  const floors = HOUSES[house]!;
  const floorOf = (path: string): number => {
    const [folder, ...inside] = path.split('/');
    return inside.length ? floors.findIndex(floor => floor.includes(folder!)) : floors.length;
  };
  return [...text.matchAll(IMPORT)].flatMap(([, target = '']) => {
    const to = join(dirname(file), target);
    const isAtHome = to.startsWith('../') || to.split('/')[0] === file.split('/')[0];
    return isAtHome || floorOf(to) < floorOf(file) ? [] : [`${file} imports ${target}`];
  });
};

describe.each(Object.entries(HOUSES))('%s', (house, floors) => {
  const files = readdirSync(join(ROOT, house), { recursive: true, encoding: 'utf8' }).filter(file =>
    /\/.*\.tsx?$/.test(file),
  );

  test('no folder imports from its own floor or one above', () => {
    const program = house === 'src' ? files : files.filter(file => !/\.test\.tsx?$/.test(file));
    const found = program.flatMap(file =>
      climbs(house, file, readFileSync(join(ROOT, house, file), 'utf8')),
    );
    expect(found).toEqual([]);
  });

  test('every folder has a floor', () => {
    const folders = new Set(files.map(file => file.split('/')[0]!));
    expect([...folders].sort()).toEqual(floors.flat().sort());
  });
});

test.each([
  ['card/MatchCard.tsx', "import { go } from '../match/go';", 1],
  ['match/go.ts', "const load = () => import('../you/bell');", 1],
  ['match/go.ts', "import { fold } from './fold';\nimport { a } from '../core/a';", 0],
  ['match/go.ts', "import { root } from '../main';", 1],
])('%s with %s: %i', (file, text, found) => {
  expect(climbs('src', file, text)).toHaveLength(found);
});

import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';
import { expect, test } from 'vitest';

/** From the ground up: a folder imports only from floors below its own, and those on one floor don't see each other. */
const FLOORS = [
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
];
const SRC = join(import.meta.dirname, '../src');
const IMPORT = /(?:from|import|import\()\s*'(\.[^']+)'/g;

const floorOf = (folder: string): number => FLOORS.findIndex(floor => floor.includes(folder));

/** The folders below `src/` that a file lies in and imports from, where that is not allowed. */
const climbs = (file: string, text: string): string[] =>
  [...text.matchAll(IMPORT)].flatMap(([, target = '']) => {
    const [from, to] = [file, join(dirname(file), target)].map(path => path.split('/')[0]!);
    return from === to || floorOf(to!) < floorOf(from!) ? [] : [`${file} imports ${target}`];
  });

test('no folder imports from its own floor or one above', () => {
  const files = readdirSync(SRC, { recursive: true, encoding: 'utf8' })
    .filter(file => /\/.*\.tsx?$/.test(file))
    .map(file => relative(SRC, join(SRC, file)));
  expect(files.flatMap(file => climbs(file, readFileSync(join(SRC, file), 'utf8')))).toEqual([]);
  const folders = new Set(files.map(file => file.split('/')[0]!));
  expect([...folders].filter(folder => floorOf(folder) < 0)).toEqual([]);
});

test.each([
  ['card/MatchCard.tsx', "import { go } from '../match/go';", 1],
  ['match/go.ts', "const load = () => import('../you/bell');", 1],
  ['match/go.ts', "import { fold } from './fold';\nimport { a } from '../core/a';", 0],
])('%s with %s: %i', (file, text, found) => {
  expect(climbs(file, text)).toHaveLength(found);
});

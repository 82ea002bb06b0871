/*
 * Builds made-up squads and checks the verdict on single pairs first, then the report that is put
 * together from such verdicts. Squads with the same name function and overlapping numbers share
 * players, which is how the tests set the number of common ones.
 */
import { expect, test } from 'vitest';
import { judgeClubPair, teamIdentity } from '../clubs/clubIdentity';
import { buildIdentityReport } from './identityReport';

/**
 * Months run from 1 to 9 and days from 10 to 18, so each date is valid: 11 gives 1991-03-12.
 */
const born = (n: number): string => `${1990 + (n % 10)}-0${1 + (n % 9)}-${10 + (n % 9)}`;
/**
 * `from` shifts the numbering: 12 players from 3 are numbers 3 to 14 and share 3 to 11, nine
 * players, with a squad from 0.
 */
const squad = (size: number, name: (n: number) => string, from = 0) =>
  Array.from({ length: size }, (_, n) => ({ name: name(n + from), dateOfBirth: born(n + from) }));
/**
 * The last letter keeps the names apart, so `n` has to stay below 26.
 */
const alpha = (n: number): string => `John Alpha${'abcdefghijklmnopqrstuvwxyz'[n]}`;
const beta = (n: number): string => `Jim Beta${'abcdefghijklmnopqrstuvwxyz'[n]}`;

const judge = (a: object, b: object) =>
  judgeClubPair(teamIdentity('1', { ...a }), teamIdentity('sf2', { ...b }));
const NAMED = { name: 'Alpha United', squad: squad(12, alpha) };

test.each<[string, object, object, string | undefined, string?]>([
  ['all players', NAMED, { ...NAMED, name: 'Alpha Utd' }, 'link', 'names match, 12 shared players'],
  ['no player', NAMED, { ...NAMED, squad: squad(12, beta) }, 'conflict'],
  [
    'two clues and half a squad',
    { ...NAMED, venue: 'Riverside Stadium', founded: 1900 },
    { name: 'Alpha Utd', squad: squad(7, beta), venue: 'The Riverside', founded: '1900' },
    'link',
    'names match, same stadium + same founding year (a squad is missing)',
  ],
  [
    'a stadium that is called stadium',
    { ...NAMED, venue: 'Stadium' },
    { name: 'Alpha Utd', venue: 'Stadium' },
    'review',
    'names match, but no squad to confirm',
  ],
  ['other names, 9 of 12', NAMED, { name: 'Gamma', squad: squad(12, alpha, 3) }, 'link'],
  ['other names, 6 of 12', NAMED, { name: 'Gamma', squad: squad(12, alpha, 6) }, 'review'],
  ['other names, 5 of 12', NAMED, { name: 'Gamma', squad: squad(12, alpha, 8) }, undefined],
])('two records with %s', (_, a, b, kind, why) => {
  const verdict = judge(a, b);
  // No verdict at all shows here as undefined, as in the row with 5 of 12.
  expect(verdict?.kind).toBe(kind);
  if (why) expect(verdict?.why).toBe(why);
});

test('names without Latin letters make nobody the same', () => {
  // Both squads have the same birth dates, so only the names can tell their players apart.
  const arabic = (letter: string) => squad(12, n => `${letter} ${'ابتثجحخدذرزس'[n]}`);
  const one = { name: 'Zamalek', squad: arabic('م') };
  const other = { name: 'Pyramids', squad: arabic('ك') };
  expect(judge(one, other)).toBeNull();
  expect(buildIdentityReport({ 1: one, sf2: other }).clubs).toBe(2);
});

test('links the same club of two sources, and counts twins inside one apart', () => {
  // Records 1, 7 and sf2 have the same twelve players. 1 and 7 are of one source and make the
  // dupe; each of them links to sf2, which gives 12 + 12 = 24 matched. The string under `x` is
  // skipped, leaving four teams.
  const report = buildIdentityReport(
    {
      1: NAMED,
      7: { ...NAMED, name: 'Alpha United FC' },
      sf2: { ...NAMED, name: 'Alpha Utd' },
      es3: { name: 'Beta Rovers', squad: squad(12, beta) },
      x: 'no record',
    },
    5,
  );
  expect(report).toMatchObject({
    ts: 5,
    teams: 4,
    clubs: 2,
    linkedClubs: 1,
    linkPairs: 2,
    counts: { link: 2, review: 0, conflict: 0, dupes: 1, multi: 1 },
    byNs: { fd: 2, es: 1, sf: 1, other: 0 },
    linkedByNs: { fd: 2, es: 0, sf: 1, other: 0 },
    players: { matched: 24, ofSmaller: 24, pct: 100 },
    dupes: [{ a: '1', b: '7', kind: 'link' }],
    unlinked: { fd: [], es: ['Beta Rovers'], sf: [] },
  });
});

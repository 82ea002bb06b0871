import { describe, expect, test } from 'vitest';
import type { Match } from '../match/match';
import {
  type CardStyle,
  cardColors,
  normalizeCardStyle,
  normalizeCardStyles,
  resolveCardStyle,
} from './cardStyles';

const match = (home: string, away: string): Match => ({
  id: 7,
  leagueId: 2014,
  utcDate: '2027-01-09T20:00:00Z',
  status: 'TIMED',
  homeTeam: { id: 1, name: home },
  awayTeam: { id: 2, name: away },
});
const ordinary = match('Getafe CF', 'Girona FC');
const derby = match('Sevilla FC', 'Real Betis Balompié');

describe('a stored style', () => {
  const fallback = normalizeCardStyle({ preset: 'gold', intensity: 3, border: 'pulse' });

  test.each<[string, unknown, Partial<CardStyle>]>([
    [
      'a bare preset brings its switches',
      { preset: 'fire' },
      {
        intensity: 2,
        border: 'auto',
        bolt: false,
        sparks: true,
        edge: true,
        flash: false,
        lock: true,
      },
    ],
    ['a switch of its own wins', { preset: 'fire', bolt: true }, { bolt: true }],
    ['a text of digits counts', { intensity: '3' }, { intensity: 3 }],
    ['halves round up', { intensity: 1.5 }, { intensity: 2 }],
    [
      'colours are lowered, short ones dropped',
      { c1: '#FF00AA', c2: '#f0a' },
      { c1: '#ff00aa', c2: null },
    ],
    ['nothing at all is the clash default', 'storm', { preset: 'clash', bolt: true, flash: false }],
  ])('%s', (_, raw, expected) => {
    expect(normalizeCardStyle(raw)).toMatchObject(expected);
  });

  test('what is missing or unknown comes from the style being edited, but never its colours and switches', () => {
    const edited = { ...fallback, c1: '#123456', flash: true };
    expect(
      normalizeCardStyle({ preset: 'lava', intensity: 0, border: 'zigzag', by: 'Ali' }, edited),
    ).toEqual(fallback);
  });
});

describe('the style that a match wears', () => {
  const stored = {
    default: { preset: 'neon' },
    special: { preset: 'storm' },
    leagues: { 2014: { preset: 'gold' }, 'a.b': { preset: 'gold' } },
    matches: { 7: { preset: 'frost' } },
  };
  test.each<[string, Match, object, string, string]>([
    ['nothing stored, ordinary match', ordinary, {}, 'clean', 'built-in'],
    ['nothing stored, derby', derby, {}, 'clash', 'built-in'],
    ['a default also covers derbies', derby, { default: stored.default }, 'neon', 'default'],
    [
      'special beats default',
      derby,
      { default: stored.default, special: stored.special },
      'storm',
      'special',
    ],
    [
      'special is not for ordinary matches',
      ordinary,
      { special: stored.special },
      'clean',
      'built-in',
    ],
    ['a league beats special', derby, { ...stored, matches: null }, 'gold', 'league'],
    ['the match itself beats all', derby, stored, 'frost', 'match'],
  ])('%s', (_, game, raw, preset, from) => {
    const worn = resolveCardStyle(normalizeCardStyles(raw), game);
    expect([worn.style.preset, worn.from]).toEqual([preset, from]);
  });

  test('a key that could not be a path is dropped', () => {
    expect(Object.keys(normalizeCardStyles(stored).leagues)).toEqual(['2014']);
  });

  test('styles of matches 0 and 1 come back from the database as a list', () => {
    expect(
      Object.keys(normalizeCardStyles({ matches: [null, { preset: 'fire' }] }).matches),
    ).toEqual(['1']);
  });
});

test.each([
  ['fire', ['#ff3d00', '#ffb300']],
  ['clash', ['#111111', '#222222']],
])('%s takes the colours %j', (preset, colors) => {
  expect(cardColors(normalizeCardStyle({ preset }), '#111111', '#222222')).toEqual(colors);
  expect(cardColors(normalizeCardStyle({ preset, c2: '#abcdef' }), '#111111', '#222222')[1]).toBe(
    '#abcdef',
  );
});

test('without club colours a card is blue and red', () => {
  expect(cardColors(normalizeCardStyle({ preset: 'neon' }))).toEqual(['#4d7cff', '#e63946']);
});

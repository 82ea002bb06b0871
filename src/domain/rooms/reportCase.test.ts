/*
 * Each row gives a key, its votes and a decision, and expects the votes that still count and the
 * status that still holds. Votes are written in a short form that `votes` turns into stored
 * records.
 */
import { expect, test } from 'vitest';
import { reportCase } from './reportCase';

/** `Anna1old` is Anna's report of the old bio at the time 1. */
const votes = (line: string) =>
  Object.fromEntries(
    line.split(' ').map(vote => {
      // One digit is the time and the rest is the bio; `Anna1` names no bio, so `about` is left
      // out.
      const [, name = '', ts, about] = /^(\D+)(\d)(.*)$/.exec(vote)!;
      return [name, { reason: 'spam', ts: Number(ts), ...(about && { about }) }];
    }),
  );

test.each<[string, string, string, object | null, string[], string | null]>([
  ['undecided', 'bio:Zed', 'Anna1old Ben2old', null, ['Anna', 'Ben'], null],
  ['another bio', 'bio:Zed', 'Anna1old Ben2new', null, ['Ben'], null],
  [
    '"fine" was the old bio',
    'bio:Zed',
    'Anna1old Ben3new',
    { status: 'cleared', about: 'old' },
    ['Ben'],
    null,
  ],
  [
    'the same bio again',
    'bio:Zed',
    'Anna1old Ben3old',
    { status: 'cleared', about: 'old' },
    ['Anna', 'Ben'],
    'cleared',
  ],
  [
    'older votes don’t say',
    'bio:Zed',
    'Anna1 Ben3new',
    { status: 'removed', about: 'old' },
    ['Ben'],
    null,
  ],
  ['a person goes on', 'user:Zed', 'Anna1 Ben3', { status: 'cleared' }, ['Ben'], null],
  [
    'a person, nothing new',
    'user:Zed',
    'Anna1 Ben2',
    { status: 'cleared' },
    ['Anna', 'Ben'],
    'cleared',
  ],
  ['a room counts anew', 'comment:m1:a', 'Anna3', { status: 'cleared' }, ['Anna'], null],
  ['a comment stays fine', 'comment:1:a', 'Anna3', { status: 'cleared' }, ['Anna'], 'cleared'],
])('%s', (_, key, by, decision, names, status) => {
  // Decisions fall at time 2, so votes at 1 or 2 are covered by them and votes at 3 are new.
  const found = reportCase(key, votes(by), decision && { ts: 2, ...decision });
  expect(found.votes.map(({ name }) => name)).toEqual(names);
  expect(found.status).toBe(status);
});

/*
 * Checks the timeline built from a match and its events, along with the scorers listed by side.
 * Events are written as short lines of kind, side, minute and name, which marksOf turns into
 * marks. The timeline comes newest first, so the tests that unpack its first entries get the
 * latest events.
 */
import { expect, test } from 'vitest';
import { arsenalChelsea, marksOf } from './match.fixture';
import { scorersBySide } from './scorersBySide';
import { buildMatchTimeline, isTakenBack } from './timeline';

const keysOf = (...args: Parameters<typeof buildMatchTimeline>): string[] =>
  buildMatchTimeline(...args).map(({ key }) => key);

// The score runs 1–0, 1–1, 1–2, 2–2, 3–2, 4–2, 5–2, so a lead of two extends and a lead of three
// is comfortable. The list is reversed to read in the order of play.
test('each goal says what it meant', () => {
  const sides = ['home', 'away', 'away', 'home', 'home', 'home', 'home'];
  const goals = marksOf(...sides.map((side, place) => `goal ${side} ${place + 1} P${place}`));
  const told = buildMatchTimeline(arsenalChelsea(), goals).filter(({ score }) => score);
  expect(told.reverse().map(({ text }) => /scores\. (.+?[.!]) /.exec(text)?.[1])).toEqual([
    'Opens the scoring.',
    'Back level!',
    'Takes the lead!',
    'Back level!',
    'Takes the lead!',
    'Extends the lead.',
    'Makes it comfortable.',
  ]);
});

test('an own goal counts for the others, and not for its scorer', () => {
  // White's own goal at 9 makes it 1–1: side stays his own, scoringSide is the other. His penalty
  // at 30 is still called his second, which shows that the own goal wasn't counted for him.
  const goals = marksOf('goal home 3 Ben White', 'og home 9 Ben White', 'pen home 30 Ben White');
  const [second, own] = buildMatchTimeline(arsenalChelsea(), goals);
  expect(own).toMatchObject({ side: 'home', scoringSide: 'away', score: '1–1' });
  expect(own?.text).toBe(
    'Ben White (Arsenal) puts it into his own net. Back level! Arsenal 1–1 Chelsea.',
  );
  expect(second?.text).toContain('His second of the game.');
});

// No events are given, so these entries come from the match's own state. The far-off date in the
// first case keeps kick-off ahead of the clock.
test.each([
  ['before kick-off', { status: 'TIMED', utcDate: '2999-01-01T12:00:00Z' }, []],
  ['without events', {}, ['ko']],
  ['at the break', { status: 'PAUSED' }, ['ht', 'ko']],
  ['in the second half', { minute: 46 }, ['ht', 'ko']],
  ['after the end', { status: 'FINISHED', score: undefined }, ['ft', 'ht', 'ko']],
  ['of a match that was broken off', { status: 'SUSPENDED', minute: 46 }, ['ht', 'ko']],
  ['of one that was abandoned, then moved', { status: 'POSTPONED', minute: undefined }, ['ko']],
  ['of one that was awarded unplayed', { status: 'AWARDED', minute: undefined }, []],
  ['of one that was called off', { status: 'CANCELLED', minute: undefined, score: undefined }, []],
] as const)('phases %s', (_, changes, keys) => {
  expect(keysOf(arsenalChelsea(changes), [])).toEqual(keys);
});

// A goal with a corrected scorer or minute still counts as there. Neither an away goal, nor the
// same player's earlier goal, nor his yellow card at the same minute can stand in for it.
test.each([
  ['it is still there', ['goal home 12 B. Saka'], false],
  ['its scorer was corrected', ['goal home 12 Kai Havertz'], false],
  ['its minute was corrected', ['goal home 15 B. Saka'], false],
  ['only the other side has one', ['goal away 12 Cole Palmer'], true],
  ['only his first one is left', [], true],
  ['it is gone', ['yellow home 12 B. Saka'], true],
])('a goal is taken back? %s', (_, lines, answer) => {
  const first = 'goal home 3 B. Saka';
  const [goal] = buildMatchTimeline(arsenalChelsea(), marksOf(first, 'goal home 12 B. Saka'));
  const now = buildMatchTimeline(arsenalChelsea(), marksOf(first, ...lines));
  expect(isTakenBack(goal!, now)).toBe(answer);
});

// The marks are given out of order on purpose. 45+2 belongs before the break although 47 would be
// later than 46, so the score at half-time is 1–0 and the goal at 46 comes after it.
test('added time of the first half counts as first half', () => {
  const match = arsenalChelsea({ minute: 50 });
  const timeline = buildMatchTimeline(
    match,
    marksOf('goal away 46 Cole Palmer', 'goal home 45+2 Saka'),
  );
  expect(timeline.map(({ kind }) => kind)).toEqual(['goal', 'halftime', 'goal', 'trovalo']);
  expect(timeline[1]?.text).toContain('Arsenal 1–0 Chelsea at the break');
});

// The card is left out, the penalty is marked (p), and the own goal of a home player appears under
// away with an entry of its own.
test('scorers by side: one line for each player, own goals separately', () => {
  const goals = marksOf(
    'goal home 12 Kai Havertz',
    'yellow home 20 Ben White',
    'pen home 70 Kai Havertz',
    'og home 90+1 Kai Havertz',
  );
  expect(scorersBySide(goals)).toEqual({
    home: [{ name: 'Havertz', og: false, marks: ["12'", "70' (p)"] }],
    away: [{ name: 'Havertz', og: true, marks: ["90+1'"] }],
  });
});

// No events are passed, so the score at the break can come only from halfTime. Where that is
// undefined the sentence starts without a score, and the 2–2 at full time isn't used instead.
test.each([
  [{ home: 2, away: 1 }, 'Arsenal 2–1 Chelsea at the break. '],
  [undefined, ''],
])('a match whose goals are no longer known ended its first half %o', (halfTime, score) => {
  const match = arsenalChelsea({
    status: 'FINISHED',
    score: { fullTime: { home: 2, away: 2 }, halfTime },
  });
  expect(buildMatchTimeline(match).find(({ key }) => key === 'ht')?.text).toBe(
    `${score}The players head to the dressing rooms.`,
  );
});

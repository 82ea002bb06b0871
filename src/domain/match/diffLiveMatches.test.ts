/*
 * Plays short match histories through `diffLiveMatches` and checks the events that come out, then
 * checks the wording that `describeLiveEvent` gives to single events. Both halves build their
 * matches with `copyOf` from a compact state such as "IN_PLAY 2-1", so a case shows just the
 * status and score that matter.
 */
import { expect, test } from 'vitest';
import { describeLiveEvent } from './describeLiveEvent';
import { diffLiveMatches, type LiveSnapshots } from './diffLiveMatches';
import type { LiveEvent } from './liveEvents';
import type { Match, MatchStatus } from './match';

/** "IN_PLAY 2-1" as a copy of the live list; a score may be missing. */
const copyOf = (state: string, minute?: number): Match[] => {
  const [status, score = ''] = state.split(' ');
  // The check is on the text, so "0" is kept as the number 0 while an empty part becomes null.
  // "TIMED" has no score at all and ends with null on both sides.
  const [home, away] = score.split('-').map(goals => (goals ? Number(goals) : null));
  return [
    {
      id: 7,
      leagueId: 2021,
      utcDate: '2027-01-09T20:00:00Z',
      status: status as MatchStatus,
      minute,
      homeTeam: { id: 1, name: 'Arsenal FC', short: 'Arsenal' },
      awayTeam: { id: 2, name: 'Chelsea FC' },
      score: { fullTime: { home: home ?? null, away: away ?? null } },
    },
  ];
};

/**
 * Does the caller's part: the snapshots from one copy are handed in with the next. `known` starts
 * as null, so the first state yields no events.
 */
const play = (states: string[]): LiveEvent[] => {
  let known: LiveSnapshots | null = null;
  return states.flatMap(state => {
    const { events, next } = diffLiveMatches(known, copyOf(state));
    known = next;
    return events;
  });
};

// Expected events are written as the key without its match id, then the side if there is one. The
// step from "IN_PLAY 1-0" to "FINISHED 1-1" gives two events, the goal before full time. From 0-0
// straight to 1-1 there is one goal without a side, as either team may have scored last.
test.each<[string, string[], string[]]>([
  [
    'a whole match',
    [
      'TIMED',
      'IN_PLAY 0-0',
      'IN_PLAY 1-0',
      'IN_PLAY 1-0',
      'PAUSED 1-0',
      'IN_PLAY 1-0',
      'FINISHED 1-1',
    ],
    [
      'trovalo:0-0:IN_PLAY',
      'goal:1-0:IN_PLAY home',
      'halftime:1-0:PAUSED',
      'secondhalf:1-0:IN_PLAY',
      'goal:1-1:FINISHED away',
      'fulltime:1-1:FINISHED',
    ],
  ],
  ['both scored in one copy', ['IN_PLAY 0-0', 'IN_PLAY 1-1'], ['goal:1-1:IN_PLAY']],
  ['a goal taken back', ['IN_PLAY 2-1', 'IN_PLAY 1-1'], ['correction:1-1:IN_PLAY']],
  ['a score lowered after the end', ['FINISHED 2-1', 'FINISHED 1-1'], []],
  ['a postponed match that got a result', ['POSTPONED', 'FINISHED'], []],
  ['the first copy', ['IN_PLAY 3-0'], []],
])('%s', (_, states, expected) => {
  expect(play(states).map(({ key, side }) => (side ? `${key} ${side}` : key))).toEqual(
    expected.map(event => `7:${event}`),
  );
});

/**
 * `event` is spread last, so a case can replace the default type.
 */
const texts = (event: Partial<LiveEvent>, state: string, minute?: number) => {
  const [match] = copyOf(state, minute) as [Match];
  const { title, line, sub } = describeLiveEvent({ type: 'goal', key: '', match, ...event });
  return [title, line, sub];
};

// Each match is at minute 23. The card has no minute of its own and shows none, because cards
// don't fall back on the match's.
test.each<[Partial<LiveEvent>, string, string[]]>([
  [{ type: 'trovalo' }, 'IN_PLAY 0-0', ['Kick-off', 'Arsenal vs Chelsea FC', '']],
  [
    { scorer: 'Arsenal' },
    'IN_PLAY 1-0',
    ['GOAL!', 'Arsenal 1–0 Chelsea FC', "Arsenal score · 23'"],
  ],
  [{ scorer: null }, 'IN_PLAY 1-1', ['GOAL!', 'Arsenal 1–1 Chelsea FC', 'Goal']],
  [
    { player: 'Bukayo Saka', kind: 'pen', min: 21 },
    'IN_PLAY 1-0',
    ['⚽ GOAL! Bukayo Saka', 'Arsenal 1–0 Chelsea FC', "Penalty · 21'"],
  ],
  [
    { type: 'card', card: { kind: 'red', side: 'away', name: 'Reece James' } },
    'IN_PLAY 1-0',
    ['🟥 Red card · Reece James', 'Arsenal 1–0 Chelsea FC', 'Chelsea FC'],
  ],
  [
    { type: 'fulltime', statsLine: 'Shots 3–2' },
    'FINISHED 0-0',
    ['🏁 Full time · Draw', 'Arsenal 0–0 Chelsea FC', 'No goals\nShots 3–2'],
  ],
  [
    { type: 'fulltime', scorers: "Palmer 9'" },
    'FINISHED 0-1',
    ['🏁 Full time · Chelsea FC win', 'Arsenal 0–1 Chelsea FC', "Palmer 9'"],
  ],
])('%j at %s', (event, state, expected) => {
  expect(texts(event, state, 23)).toEqual(expected);
});

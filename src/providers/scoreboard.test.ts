/*
 * Checks the scoreboard reader against a small hand-built reply. The builders below make one side,
 * one detail and one event; the long test feeds them through readEspnScoreboard and compares
 * matches, goals and timeline separately. The table before it covers espnStatus alone.
 */
import { expect, test } from 'vitest';
import { espnStatus, readEspnScoreboard } from './scoreboard';

// In the first three rows the name overrules the state. The next two names match no pattern, so
// the state decides.
test.each([
  ['STATUS_HALFTIME', 'in', 'PAUSED'],
  ['STATUS_POSTPONED', 'post', 'POSTPONED'],
  ['STATUS_CANCELED', 'post', 'CANCELLED'],
  ['STATUS_FULL_TIME', 'post', 'FINISHED'],
  ['STATUS_SECOND_HALF', 'in', 'IN_PLAY'],
  [undefined, undefined, 'SCHEDULED'],
])('%s in state %s is %s', (name, state, status) => {
  expect(espnStatus({ type: { name, state } })).toBe(status);
});

const side = (homeAway: string, id: string, score: string) => ({
  homeAway,
  score,
  team: { id, displayName: `Team ${id}`, logos: [{ href: `https://x/${id}.png` }] },
});
const happened = (clock: string, team: string, name: string, more: object) => ({
  clock: { displayValue: clock },
  team: { id: team },
  athletesInvolved: [{ displayName: name }],
  ...more,
});
const event = (id: string, date: string, state: string, details: unknown[] = []) => ({
  id,
  date,
  competitions: [
    {
      competitors: [side('home', '1', '0'), side('away', '2', '1')],
      status: { displayClock: "90'+4'", type: { state } },
      details,
    },
  ],
});

test('reads matches, goals and cards; an own goal counts for one side and stands on the other', () => {
  const board = readEspnScoreboard(
    {
      events: [
        event('20', '2026-11-14T19:00Z', 'pre'),
        event('10', '2026-11-13T19:00Z', 'in', [
          happened("46'", '1', 'Late', { yellowCard: true }),
          happened("45'+2'", '2', `<b>${'x'.repeat(50)}`, { scoringPlay: true, ownGoal: true }),
          happened("45'", '1', 'First', { redCard: true }),
          happened('', '1', 'Nowhen', { redCard: true }),
        ]),
        event('30', 'some day', 'pre'),
      ],
    },
    9017,
  );
  // Event 30 is gone because its date can't be parsed, and 10 comes before 20 although the reply
  // has them the other way round.
  expect(board.matches).toMatchObject([
    { id: 'es10', status: 'IN_PLAY', minute: 90, score: { fullTime: { home: 0, away: 1 } } },
    { id: 'es20', status: 'SCHEDULED', minute: null, score: { fullTime: { home: null } } },
  ]);
  expect(board.matches[0]!.homeTeam).toMatchObject({ id: 'es1', crest: 'https://x/1.png' });
  // The brackets of <b> are removed but its b stays and counts, so 39 of the 50 x's fit into 40
  // characters.
  const name = `b${'x'.repeat(39)}`;
  expect(board.goals).toEqual({
    es10: [{ min: 45, extra: 2, side: 'away', name, kind: 'og' }],
  });
  // Nowhen has no clock and is dropped; the rest come out as 45, 45+2 and 46.
  expect(board.timeline.es10!.map(({ kind, side }) => `${kind} ${side}`)).toEqual([
    'red home',
    'og home',
    'yellow home',
  ]);
  expect(readEspnScoreboard({ events: [event('1', '2026-11-14', 'in')] }, 4).matches).toEqual([]);
});

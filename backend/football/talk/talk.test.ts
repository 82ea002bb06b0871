/*
 * Runs the talk of a football world with seed 1 for the matches within two days either side of a
 * fixed moment. The first test holds every line of those rooms to general rules on text, repeats,
 * order and time; the second follows the reactions to one goal.
 */
import { expect, test } from 'vitest';
import { checkRoomMessage, ROOM_OPENS_BEFORE_MS } from '../../../src/domain/rooms/roomWindow';
import { firstSeason } from '../calendar/season';
import { createFootball } from '../football';
import { createCrowd } from '../people/crowd';
import { isGoal } from '../records/statistics';
import { talkOf } from './talk';

const NOW = Date.parse('2027-01-01T12:00:00Z');
const LONGEST_MS = 190 * 60_000;

const football = createFootball(1);
const season = firstSeason(football, NOW);
const crowd = createCrowd(football, season);
const fixtures = season.filter(({ kickOff }) => Math.abs(kickOff - NOW) < 2 * 24 * 60 * 60_000);

test('people say what a room takes, each thing once, while it is open', () => {
  for (const fixture of fixtures) {
    const lines = talkOf(football, crowd, fixture);
    const texts = lines.map(({ text }) => text);
    for (const text of texts) {
      expect(checkRoomMessage(text)).toEqual({ ok: true, text });
      expect(text).not.toMatch(/[{}~]|undefined|NaN|يا ال/);
    }
    expect(new Set(texts).size).toBe(texts.length);
    const times = lines.map(({ at }) => at - fixture.kickOff);
    // Compared with a sorted copy, since sorting the array itself would make both sides equal
    // whatever the order was.
    expect(times).toEqual([...times].sort((a, b) => a - b));
    for (const time of times) {
      expect(time).toBeGreaterThan(-ROOM_OPENS_BEFORE_MS);
      expect(time).toBeLessThan(LONGEST_MS);
    }
  }
});

test('a goal is talked about by name, and never before the app knows it', () => {
  const fixture = fixtures.find(({ plan }) => plan === 'full')!;
  const goal = football.script(fixture).plays.find(isGoal)!;
  // Everything after the first space; a name without one is kept whole, as -1 + 1 is 0.
  const surname = goal.who.name.slice(goal.who.name.indexOf(' ') + 1);
  const soon = talkOf(football, crowd, fixture)
    .map(({ at, text }) => ({ after: at - fixture.kickOff - goal.at, text }))
    .filter(({ after }) => after > 0 && after < 90_000);
  // A plain goal brings nine moments on average, 5.85 general and 3.15 more specific, before
  // sleeping guests drop some.
  expect(soon.length).toBeGreaterThanOrEqual(6);
  expect(soon.some(({ text }) => text.includes(surname))).toBe(true);
  expect(Math.min(...soon.map(({ after }) => after))).toBeGreaterThan(5000);
});

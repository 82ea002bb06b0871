import { describe, expect, test } from 'vitest';
import { LIVE_STATUSES } from '../src/domain/match/matchStates';
import { missingFixtures } from './football/calendar';
import { CLUBS, clubById } from './football/clubs';
import type { Fixture } from './football/fixture';
import { createFootball } from './football/football';
import { commentaryOf } from './football/records/commentary';
import { stateAt } from './football/state';

const NOW = Date.parse('2027-01-01T12:00:00Z');
const MINUTE = 60_000;
const REST = 12 * 60 * MINUTE;

/** The calendar of a season that ran for so many hours. */
const calendarAfter = (hours: number, seed = 1): Fixture[] => {
  const fixtures = missingFixtures(seed, [], NOW, true);
  for (let minute = 1; minute <= hours * 60; minute++) {
    fixtures.push(...missingFixtures(seed, fixtures, NOW + minute * MINUTE, false));
  }
  return fixtures;
};

test('the same seed gives the same season, another one another', () => {
  expect(calendarAfter(5)).toEqual(calendarAfter(5));
  expect(calendarAfter(0, 2)).not.toEqual(calendarAfter(0));
  const [fixture] = calendarAfter(0);
  expect(createFootball(1).script(fixture!)).toEqual(createFootball(1).script(fixture!));
});

test('no club plays again within twelve hours, and somebody always kicks off soon', () => {
  const fixtures = calendarAfter(30);
  for (const { id } of CLUBS) {
    const kickOffs = fixtures
      .filter(({ home, away }) => home === id || away === id)
      .map(({ kickOff }) => kickOff)
      .sort((a, b) => a - b);
    const pauses = kickOffs.slice(1).map((kickOff, place) => kickOff - kickOffs[place]!);
    expect(Math.min(REST, ...pauses), clubById(id)?.name).toBe(REST);
  }
  const later = NOW + 30 * 60 * MINUTE;
  const soon = fixtures.filter(({ kickOff }) => kickOff > later && kickOff < later + 180 * MINUTE);
  expect(soon.length).toBeGreaterThanOrEqual(4);
});

test('a pause is made up for without touching what was there', () => {
  const before = calendarAfter(0);
  const later = NOW + 3 * 24 * 60 * MINUTE;
  const added = missingFixtures(1, before, later, true);
  expect(Math.min(...added.map(({ id }) => id))).toBe(Math.max(...before.map(({ id }) => id)) + 1);
  const running = added.filter(({ kickOff }) => kickOff < later && kickOff > later - 90 * MINUTE);
  expect(running.length).toBeGreaterThanOrEqual(2);
});

describe('a match', () => {
  const football = createFootball(1);
  const ORDER = ['SCHEDULED', 'TIMED', 'IN_PLAY', 'PAUSED', 'IN_PLAY', 'FINISHED'];

  test('goes one way, and only a video check takes a goal back', () => {
    let corrections = 0;
    for (const fixture of calendarAfter(0).filter(({ plan }) => !plan || plan === 'late')) {
      const script = football.script(fixture);
      const checks = script.plays.filter(({ kind }) => kind === 'annulled').length;
      let step = 0;
      let goals = 0;
      let takenBack = 0;
      for (let minute = -30; minute <= 125; minute++) {
        const {
          status,
          score,
          minute: shown,
        } = stateAt(script, fixture.kickOff, fixture.kickOff + minute * MINUTE);
        if (status !== ORDER[step]) step = ORDER.indexOf(status, step);
        expect(step).toBeGreaterThanOrEqual(0);
        const { home, away } = score?.fullTime ?? { home: 0, away: 0 };
        takenBack += Math.max(0, goals - home! - away!);
        goals = home! + away!;
        expect(shown !== undefined).toBe(LIVE_STATUSES.includes(status));
      }
      expect(ORDER[step]).toBe('FINISHED');
      expect(takenBack).toBeLessThanOrEqual(checks);
      corrections += takenBack;
    }
    expect(corrections).toBeGreaterThan(0);
  });

  test('names only players who are on the pitch', () => {
    for (const fixture of calendarAfter(0)) {
      const off = new Set<string>();
      for (const { kind, who, other } of football.script(fixture).plays) {
        expect(off.has(who.name), `${who.name} in ${fixture.id}`).toBe(false);
        if (kind === 'red') off.add(who.name);
        if (kind === 'sub') off.add(other!.name);
      }
    }
  });
});

test('every match is told in many words', () => {
  const football = createFootball(1);
  for (const fixture of calendarAfter(0)) {
    const script = football.script(fixture);
    const names = { home: 'Home', away: 'Away' };
    const counts = new Map<string, number>();
    for (const { text } of commentaryOf(script, script.length, names)) {
      const wording = text.replace(/\p{Lu}[^.,(]* \((?:Home|Away)\)|Home|Away/gu, '');
      if (!/Substitution|yellow card|replaces/.test(text)) {
        counts.set(wording, (counts.get(wording) ?? 0) + 1);
      }
    }
    expect(Math.max(0, ...counts.values())).toBeLessThanOrEqual(4);
  }
});

test('names are unique, and a club has each surname once', () => {
  const { squads } = createFootball(1);
  const names = new Map<string, number>();
  for (const squad of squads.values()) {
    expect(squad).toHaveLength(25);
    expect(new Set(squad.map(({ name }) => name.split(' ').slice(1).join(' '))).size).toBe(
      squad.length,
    );
    for (const { id, name } of squad) {
      // The one who plays for club and country is in two squads, under one id.
      expect(names.get(name) ?? id).toBe(id);
      names.set(name, id);
    }
  }
  expect(new Set(CLUBS.map(({ tla }) => tla)).size).toBe(CLUBS.length);
});

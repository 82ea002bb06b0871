import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { describe, expect, test } from 'vitest';
import type { ScorerRow, StandingRow } from '../src/domain/clubs/footballRecords';
import { leagueById } from '../src/domain/match/leagues';
import type { Match } from '../src/domain/match/match';
import { LIVE_STATUSES } from '../src/domain/match/matchStates';
import { friendliesAt } from './football/calendar/friendlies';
import { HOURS } from './football/calendar/hours.data';
import { wallTime } from './football/calendar/localTime';
import { firstSeason, nextSeason } from './football/calendar/season';
import { CLUBS, clubById } from './football/clubs';
import type { Fixture } from './football/fixture';
import { createFootball, type Football } from './football/football';
import { tableNodes } from './football/nodes';
import { commentaryOf } from './football/records/commentary';
import { createLinks } from './football/records/links';
import { createMatchRecords } from './football/records/matches';
import { createTallies } from './football/records/tally';
import { winnerOf } from './football/records/titles';
import { stateAt } from './football/state';
import { createGame } from './game';

const NOW = Date.parse('2027-01-01T12:00:00Z');
const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

const football = createFootball(1);
const season = firstSeason(football, NOW);
/** The matches around the first moment. */
const opening = season.filter(({ kickOff }) => Math.abs(kickOff - NOW) < 2 * DAY);

const nameOf = (id: number): string => clubById(id)!.short;

describe.each([
  ['2027-01-02T21:00:00Z', 'a Saturday evening'],
  ['2027-03-31T03:10:00Z', 'a night in the middle of the week, in summer time'],
  ['2027-08-05T17:00:00Z', 'a Thursday in summer'],
  [
    '2027-04-23T18:35:00Z',
    'a Friday, when one match of the evening is not over and the next has begun',
  ],
])('a list made at %s, %s', date => {
  const now = Date.parse(date);
  const first = firstSeason(football, now);
  const played = [...first, ...nextSeason(football, first)].filter(
    ({ plan }) => plan !== 'cancelled',
  );

  test('gives every side three days of rest, and every ground one match a day', () => {
    const places = new Map<string | number, Fixture[]>();
    for (const match of played) {
      const ground = clubById(match.ground ?? match.home)?.venue ?? match.id;
      for (const place of [match.home, match.away, ground]) {
        places.set(place, [...(places.get(place) ?? []), match]);
      }
    }
    for (const [place, matches] of places) {
      const times = matches.map(({ kickOff }) => kickOff).sort((a, b) => a - b);
      const pauses = times.slice(1).map((time, n) => time - times[n]!);
      const least = typeof place === 'number' ? 3 * DAY : 12 * HOUR;
      expect(Math.min(least, ...pauses), String(place)).toBe(least);
    }
  });

  test('has whole rounds at the hours of each league', () => {
    for (const [leagueId, clubs] of [2021, 2014, 2019, 2002, 9001].map(
      id => [id, CLUBS.filter(({ leagueIds }) => leagueIds[0] === id).length] as const,
    )) {
      const matches = played.filter(match => match.leagueId === leagueId && match.season === 1);
      for (let round = 1; round <= 2 * (clubs - 1); round++) {
        const sides = matches
          .filter(match => match.round === round)
          .flatMap(({ home, away }) => [home, away]);
        expect([sides.length, new Set(sides).size]).toEqual([clubs, clubs]);
      }
      const { zone, week } = HOURS[leagueId]!;
      const isUsual = ({ kickOff }: Fixture): boolean => {
        const clock = new Date(wallTime(kickOff, zone));
        return week.some(
          ([day, time]) =>
            time === clock.toISOString().slice(11, 16) &&
            (leagueId === 9001 || day === (clock.getUTCDay() + 5) % 7),
        );
      };
      const last = matches.filter(({ round }) => round === 2 * (clubs - 1));
      expect(new Set(last.map(({ kickOff }) => kickOff)).size).toBe(1);
      expect(last[0]!.kickOff).toBe(Math.max(...matches.map(({ kickOff }) => kickOff)));
      const unusual = matches.filter(
        match =>
          Math.abs(match.kickOff - now) > 2 * DAY && !last.includes(match) && !isUsual(match),
      );
      // Some are moved, as cups need the evenings.
      expect(unusual.length).toBeLessThan(matches.length / 40);
    }
  });

  test('has a match on every evening, and keeps clubs and countries apart', () => {
    for (let day = Math.ceil(now / DAY); day < now / DAY + 100; day++) {
      const evening = played.filter(({ kickOff }) => Math.abs(kickOff / DAY - day - 0.77) < 0.18);
      expect(evening.length, new Date(day * DAY).toISOString()).toBeGreaterThan(0);
    }
    // Last night's match in America is this morning's in Europe.
    const dayOf = ({ kickOff }: Fixture): number => Math.floor(kickOff / DAY - 0.25);
    // While Asia has its cup, Europe's clubs go on.
    const isNational = ({ home, leagueId }: Fixture): boolean =>
      clubById(home)!.national && leagueId !== 9015;
    const national = new Set(played.filter(isNational).map(dayOf));
    const clubs = played.filter(
      match => !clubById(match.home)!.national && national.has(dayOf(match)),
    );
    expect(clubs.map(({ home, away }) => `${nameOf(home)} ${nameOf(away)}`)).toEqual([]);
  });

  test('ends its cups with a final, and lets no two clubs of a country meet in Europe', () => {
    for (const leagueId of [2001, 2146, 9016, 9004]) {
      const cup = first.filter(match => match.leagueId === leagueId);
      expect(cup.at(-1)!.stage).toBe('FINAL');
    }
    const countryOf = (id: number): number => clubById(id)!.leagueIds[0]!;
    const compatriots = played.filter(
      ({ leagueId, home, away }) => leagueId === 2001 && countryOf(home) === countryOf(away),
    );
    expect(compatriots).toEqual([]);
  });
});

test('national sides play for something: groups, ties and a final within its days, and no pair four times', () => {
  const fixtures = [...season, ...nextSeason(football, season)];
  for (const [leagueId, year] of [
    [9015, 1],
    [9012, 2],
  ]) {
    const cup = fixtures.filter(match => match.leagueId === leagueId);
    const stages = cup.map(({ group, stage }) => group ?? stage).sort();
    expect(stages.join(' ')).toBe('A A A B B B FINAL SEMI_FINALS SEMI_FINALS');
    const winners = cup
      .filter(({ stage }) => stage === 'SEMI_FINALS')
      .map(match => winnerOf(football, match));
    const final = cup.at(-1)!;
    expect([final.home, final.away].sort()).toEqual(winners.sort());
    expect([final.season, final.stage]).toEqual([year, 'FINAL']);
    const [from, until] = leagueById(leagueId)!.window!.map(Date.parse) as [number, number];
    expect(cup[0]!.kickOff).toBeGreaterThan(from);
    expect(final.kickOff).toBeLessThan(until + DAY);
  }
  const meetings = new Map<string, number>();
  for (const { season: year, home, away } of fixtures) {
    const pair = [year, ...[home, away].sort()].join();
    if (clubById(home)!.national) meetings.set(pair, (meetings.get(pair) ?? 0) + 1);
  }
  expect(Math.max(...meetings.values())).toBeLessThan(4);
});

test('Europe’s cup has its final in a season with a World Cup, too', () => {
  const first = firstSeason(football, Date.parse('2029-07-02T12:00:00Z'));
  const finals = nextSeason(football, first).filter(({ stage }) => stage === 'FINAL');
  expect(finals.map(({ leagueId }) => leagueId)).toEqual(expect.arrayContaining([9006, 2001]));
});

test('England, Germany, Spain and Italy keep Christmas, and play on around it', () => {
  const leagues = [2021, 2002, 2014, 2019];
  const days = [...season, ...nextSeason(football, season)]
    .filter(({ leagueId }) => leagues.includes(leagueId))
    .map(({ kickOff }) => new Date(kickOff).toISOString().slice(5, 10));
  for (const day of ['12-24', '12-25']) expect(days).not.toContain(day);
  expect(days.filter(day => day === '12-26').length).toBeGreaterThan(10);
});

test.each([
  [
    'a week of national sides',
    season.find(({ leagueId }) => leagueId === 9015)!.kickOff - 6 * HOUR,
  ],
  // Its only ground is taken.
  ['a morning with evening in New Zealand alone', Date.parse('2027-07-06T05:16:00Z')],
])('whoever starts in %s finds a match within the hour, however often', (_, first) => {
  const all = [...season, ...nextSeason(football, season)];
  for (let now = first; now < first + 7 * DAY; now += 37 * MINUTE) {
    all.push(...friendliesAt(1, all, now));
    const isSoon = ({ kickOff }: Fixture): boolean => kickOff > now && kickOff <= now + HOUR;
    expect(all.some(isSoon), new Date(now).toISOString()).toBe(true);
  }
});

test('eight weeks: tables are what the results add up to, and everything that was open is settled', async () => {
  const dataDir = await mkdtemp(join(tmpdir(), 'trovalo-season-'));
  const game = await createGame({ dataDir, startAt: NOW, speed: 0, seed: 1 });
  const read = <T>(path: string): T => game.database.read(path) as T;
  const fixturesOf = (leagueId: number) =>
    read<{ data: Match[] }>(`cache_v2/fixtures/${leagueId}`).data;
  const open = game.season.fixtures.filter(({ plan, putOff }) => plan === 'lost' || putOff);
  const statesOf = () =>
    open.map(({ leagueId, id }) => fixturesOf(leagueId).find(match => match.id === id)!.status);
  expect(statesOf().sort()).toEqual(['POSTPONED', 'SCHEDULED']);

  for (let week = 1; week <= 8; week++) {
    await game.advance(7 * DAY);
    for (const leagueId of [2021, 9001, 2001]) {
      const sums = new Map<unknown, number[]>();
      for (const { homeTeam, awayTeam, score, matchday } of fixturesOf(leagueId)) {
        const { home, away } = score?.fullTime ?? {};
        if (home == null || away == null || !matchday) continue;
        for (const [{ id }, own, other] of [
          [homeTeam, home, away],
          [awayTeam, away, home],
        ] as const) {
          const [games, points, goals] = sums.get(id) ?? [0, 0, 0];
          const won = own > other ? 3 : Number(own === other);
          sums.set(id, [games! + 1, points! + won, goals! + own]);
        }
      }
      const { data } = read<{ data: StandingRow[] }>(`cache_v2/standings/${leagueId}`);
      const table = data.map(row => [row.team.id, [row.playedGames, row.points, row.goalsFor]]);
      expect(Object.fromEntries(table)).toEqual(Object.fromEntries(sums));
    }
  }
  expect(statesOf()).toEqual(['FINISHED', 'FINISHED']);
  await game.stop();
  await rm(dataDir, { recursive: true });
});

test('last season’s goals in a cup end with the new season at home', () => {
  const links = createLinks('');
  const fixtures = [...season, ...nextSeason(football, season)];
  const matchRecord = createMatchRecords(football, links);
  const view = { football, links, fixtures, matchRecord, tallyOf: createTallies(football) };
  const begins = fixtures.find(match => match.leagueId === 2021 && match.season === 2)!.kickOff;
  const englishAt = (now: number): ScorerRow[] => {
    const { data } = tableNodes(view, 2001, now)['scorers/2001'] as { data: ScorerRow[] };
    return data.filter(({ teamId }) => clubById(Number(teamId))!.leagueIds[0] === 2021);
  };
  expect(englishAt(begins - HOUR)).not.toEqual([]);
  expect(englishAt(begins + 2 * HOUR)).toEqual([]);
});

test('the same seed gives the same season, another one a different season', () => {
  expect(firstSeason(createFootball(1), NOW)).toEqual(season);
  expect(firstSeason(createFootball(2), NOW)).not.toEqual(season);
  const [fixture] = opening;
  expect(createFootball(1).script(fixture!)).toEqual(football.script(fixture!));
});

describe('a match', () => {
  const ORDER = ['SCHEDULED', 'TIMED', 'IN_PLAY', 'PAUSED', 'IN_PLAY', 'FINISHED'];

  test('goes one way, and only a video check takes a goal back', () => {
    let corrections = 0;
    for (const fixture of opening.filter(({ plan }) => !plan || plan === 'late')) {
      const script = football.script(fixture);
      const checks = script.plays.filter(({ kind }) => kind === 'annulled').length;
      let step = 0;
      let goals = 0;
      let takenBack = 0;
      for (let minute = -30; minute <= 125; minute++) {
        const now = fixture.kickOff + minute * MINUTE;
        const { status, score, minute: shown } = stateAt(football, fixture, now);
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

  test('names only players who are on the pitch, and leaves each goal its two minutes', () => {
    for (const fixture of opening) {
      const off = new Set<string>();
      const cameOn = new Set<string>();
      const { plays } = football.script(fixture);
      for (const { kind, who, other } of plays) {
        expect(off.has(who.name), `${who.name} in ${fixture.id}`).toBe(false);
        if (kind === 'red') off.add(who.name);
        if (kind !== 'sub') continue;
        expect(cameOn.has(other!.name), `${other!.name} in ${fixture.id}`).toBe(false);
        off.add(other!.name);
        cameOn.add(who.name);
      }
      const goals = plays.filter(({ kind }) => ['goal', 'pen', 'og', 'annulled'].includes(kind));
      const pauses = goals.slice(1).map(({ at }, n) => at - goals[n]!.at);
      expect(Math.min(2 * MINUTE, ...pauses)).toBe(2 * MINUTE);
    }
  });

  test('stays as it was told in a season that began under older rules', () => {
    const older = createFootball(1, season, undefined, 2);
    const own = createFootball(1, season);
    const matches = season.filter(({ leagueId }) => leagueId === 2021);
    /** In how many matches a substitute is taken off again. */
    const countOf = (football: Football): number =>
      matches.filter(match => {
        const subs = football.briefScript(match).plays.filter(({ kind }) => kind === 'sub');
        return subs.some(({ other }) => subs.some(({ who }) => who === other));
      }).length;
    expect(countOf(older)).toBeGreaterThan(200);
    expect(countOf(own)).toBe(0);
    expect(matches.map(older.result)).toEqual(matches.map(own.result));
  });

  test('is missed by players who were sent off in the one before', () => {
    const own = createFootball(1, season);
    const derby = season.find(({ plan }) => plan === 'full')!;
    const sentOff = own.script(derby).plays.find(({ kind }) => kind === 'red')!.who;
    const next = season.find(
      ({ leagueId, home, away, kickOff }) =>
        leagueId === 2021 && [home, away].includes(derby.away) && kickOff > derby.kickOff,
    )!;
    const { starters, bench } = own.script(next).sheets[next.home === derby.away ? 'home' : 'away'];
    expect([...starters, ...bench]).not.toContain(sentOff);
    expect(starters).toHaveLength(11);
  });
});

test('every match is told in many words', () => {
  for (const fixture of opening) {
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
  const names = new Map<string, number>();
  for (const squad of football.squads.values()) {
    expect(squad).toHaveLength(25);
    expect(new Set(squad.map(({ name }) => name.split(' ').slice(1).join(' '))).size).toBe(
      squad.length,
    );
    for (const { id, name } of squad) {
      // The player who plays for club and country is in two squads, under one id.
      expect(names.get(name) ?? id).toBe(id);
      names.set(name, id);
    }
  }
  expect(new Set(CLUBS.map(({ tla }) => tla)).size).toBe(CLUBS.length);
});

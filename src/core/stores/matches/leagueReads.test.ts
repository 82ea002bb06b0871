import { expect, test, vi } from 'vitest';
import { createMemoryAdapter } from '../../../domain/base/memoryAdapter';
import { createMatchesService } from '../matchesService';

const HOUR = 3_600_000;
const team = (id: number) => ({ id, name: `Club ${id}`, short: 'Club', shortName: 'Club' });
const kickedOff = (id: number, ago: number, status = 'IN_PLAY') => ({
  id,
  homeTeam: team(1),
  awayTeam: team(2),
  status,
  utcDate: new Date(Date.now() - ago).toISOString(),
});

const serviceWith = (cache_v2: unknown) => {
  const db = createMemoryAdapter({ cache_v2 });
  return { db, matches: createMatchesService(db) };
};

test('fixtures come in order, even from a list with gaps', async () => {
  const data = { 0: kickedOff(1, 0), 2: kickedOff(2, 0), 10: kickedOff(3, 0) };
  const { db, matches } = serviceWith({ fixtures: { 2021: { data, ts: 7 } } });
  const fixtures = await matches.fetchFixtures(2021);
  expect(fixtures.matches.map(({ id }) => id)).toEqual([1, 2, 3]);
  expect(fixtures.ts).toBe(7);

  const watched = vi.fn();
  const stop = matches.subscribeFixtures(2021, watched);
  await vi.waitFor(() => expect(watched).toHaveBeenCalledWith(fixtures));
  stop();
  await db.set('cache_v2/fixtures/2021', null);
  expect(watched).toHaveBeenCalledTimes(1);
});

test('a match that got stuck in play doesn’t count as live', async () => {
  const live = [kickedOff(1, HOUR), kickedOff(2, 4 * HOUR + 60_000), kickedOff(3, -HOUR, 'TIMED')];
  const { matches } = serviceWith({ live: { matches: live } });
  const onLive = vi.fn();
  matches.subscribeLive(onLive);
  await vi.waitFor(() => expect(onLive).toHaveBeenCalledWith([live[0], live[2]]));
});

test('a league without a list of scorers gets the server’s own tally', async () => {
  const row = (name: string, goals: number) => ({ name, teamId: 57, teamName: 'Al Ahly', goals });
  const rows = { 901: row('Ziad', 2), 902: row('Omar', 5), 903: row('Adam', 2) };
  const listed = [{ playerId: 1, name: 'Sami', goals: 9 }];
  const { matches } = serviceWith({
    scorers: { 2021: { data: listed }, 9001: { ts: 1 } },
    scorersTally: { 9001: { since: 5, rows } },
  });
  expect(await matches.fetchScorers(2021)).toEqual(listed);
  const tally = await matches.fetchScorers(9001);
  expect(tally.map(({ name }) => name)).toEqual(['Omar', 'Adam', 'Ziad']);
  expect(tally[0]).toMatchObject({ playerId: 902, played: null, penalties: 0, tally: true });
  expect(await matches.fetchScorersSince(9001)).toBe(5);
  expect(await matches.fetchScorers(2015)).toEqual([]);
});

test('only seasons with a start and an end count', async () => {
  const season = { start: 1, end: 2 };
  const { matches } = serviceWith({ seasons: { 2000: season, 2018: { start: 1 } } });
  expect(await matches.fetchSeasons()).toEqual({ 2000: season });
});

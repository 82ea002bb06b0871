import { afterEach, expect, test } from 'vitest';
import { firstSeason, nextSeason } from '../football/calendar/season';
import { createFootball } from '../football/football';
import { createCrowd, crowdAccounts } from '../football/people/crowd';
import { CROWD } from '../football/people/crowd.data';
import { startTestBackend, type TestBackend } from '../testBackend';
import { createNewcomers } from './newcomers';

const NOW = Date.parse('2027-01-02T12:00:00Z');
const DAY = 86_400_000;
/** A name that the crowd would take next. */
const REAL = 'DesertFox';

let backend: TestBackend;
afterEach(() => backend.end());

test('with a new season half of the crowd leaves, others begin at 0, and real people keep what is theirs', async () => {
  backend = await startTestBackend();
  const { database } = backend;
  const football = createFootball(1);
  const first = firstSeason(football, NOW);
  const fixtures = [...first, ...nextSeason(football, first)];
  const begins = fixtures.find(({ season, leagueId }) => season === 2 && leagueId === 2021)!;
  const people = Object.entries(crowdAccounts(1, NOW)).map(([name, account]) => [
    `app_data/users/${name}`,
    { ...account, predictions: { 800001: { choice: 'W', leagueId: 2021 } } },
  ]);
  const friends = Object.fromEntries([REAL, CROWD[0], CROWD[1]].map(name => [name, NOW]));
  await database.writeAll({
    ...Object.fromEntries(people),
    [`app_data/users/${REAL}`]: { username: REAL, joinedAt: NOW, bio: 'I am real.' },
    'app_data/friendleagues/ABCDEF': {
      name: 'Friends',
      owner: REAL,
      created: NOW,
      members: friends,
    },
    [`app_data/myleagues/${CROWD[0]}/ABCDEF`]: true,
  });

  const crowd = createCrowd(football, fixtures);
  const welcome = createNewcomers(database, 1, crowd, fixtures);
  await welcome(NOW);
  await welcome(begins.kickOff - 7 * DAY);
  expect(crowd.people()).toEqual(CROWD);

  await welcome(begins.kickOff + DAY);
  const now = crowd.people();
  const fresh = now.filter(name => !CROWD.includes(name));
  expect([now.length, new Set(now).size, fresh.length]).toEqual([60, 60, 30]);
  expect(fresh).not.toContain(REAL);
  expect(database.read(`app_data/users/${REAL}/bio`)).toBe('I am real.');
  expect(database.keys('app_data/users').filter(name => CROWD.includes(name))).toHaveLength(30);
  for (const name of now) {
    const picks = database.keys(`app_data/users/${name}/predictions`);
    expect(picks, name).toHaveLength(fresh.includes(name) ? 0 : 1);
  }
  const members = database.keys('app_data/friendleagues/ABCDEF/members');
  expect(members.sort()).toEqual([REAL, CROWD[1], now[0]].sort());

  // The next start knows them.
  const later = createCrowd(football, fixtures);
  await createNewcomers(database, 1, later, fixtures)(begins.kickOff + 2 * DAY);
  expect(later.people()).toEqual(now);
});

import { once } from 'node:events';
import { mkdtemp, rm } from 'node:fs/promises';
import { type IncomingMessage, request } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { PredictionRecord } from '../../src/domain/people/user';
import { CHOSEN_ANEW } from '../../src/domain/picks/chosenAnew';
import { loadSigningKey } from '../accounts/signingKey';
import { createTokens } from '../accounts/tokens';
import { clubOfCode } from '../football/clubs';
import type { Fixture } from '../football/fixture';
import { CROWD } from '../football/people/crowd.data';
import { createGame, type Game } from '../game';
import { lockPick } from './lockPick';

const CROWD_OF_100 = Array.from({ length: 100 }, (_, n) => `late${n}`);
const CLOSED = 'Predictions for this match are closed.';

let game: Game;
let folder: string;
let derby: Fixture;
let tokenOf: (name: string) => Promise<string>;

beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'trovalo-lock-'));
  game = await createGame({
    dataDir: folder,
    startAt: Date.parse('2027-01-01T12:00:00Z'),
    speed: 0,
  });
  const tokens = createTokens(await loadSigningKey(folder), Date.now);
  tokenOf = name => tokens.make('id', { name, rights: {}, round: 0, signedInAt: 0 });
  derby = game.season.fixtures.find(
    ({ home, away }) => home === clubOfCode('ARS').id && away === clubOfCode('CHE').id,
  )!;
  await Promise.all(CROWD_OF_100.map(name => game.accounts.ensure(name)));
});
afterAll(async () => {
  await game.stop();
  await rm(folder, { recursive: true, force: true });
});

const ask = async (name: string, picks: object[], headers: object = {}) => {
  const answer = await fetch(`${game.origin}/api/lock`, {
    method: 'POST',
    headers: {
      'Content-Type': 'application/json',
      ...(name ? { Authorization: `Bearer ${await tokenOf(name)}` } : {}),
      ...headers,
    },
    body: JSON.stringify({ picks }),
  });
  return { status: answer.status, ...((await answer.json()) as { results: PredictionRecord[] }) };
};
const lock = (name: string, ...picks: object[]) => ask(name, picks);
const pick = (choice: string, more: object = {}) => ({
  matchId: derby.id,
  leagueId: derby.leagueId,
  choice,
  ...more,
});

test('a lock that was held up until the page had given up changes nothing', async () => {
  const late = await ask('late0', [pick('W')], { 'Good-Until': String(game.clock() - 1) });
  expect(late.status).toBe(412);
  expect(game.database.read('app_data/users/late0/predictions')).toBeNull();
});

test('one pick comes before the thousands that somebody else sends', async () => {
  const many = Array.from({ length: 100 }, (_, n) => pick('W', { matchId: n }));
  let answered = 0;
  const send = async (): Promise<void> => {
    await lock('late0', ...many);
    answered += 1;
  };
  const sendAll = () => Array.from({ length: 100 }, send);
  // The second time, all are connected, and arrive together.
  await Promise.all(sendAll());
  answered = 0;
  const flood = sendAll();
  await Promise.race(flood);
  await lock('late1', pick('W', { matchId: 1 }));
  expect(answered).toBeLessThan(50);
  await Promise.all(flood);
});

const stored = (name: string) =>
  game.database.read(`app_data/users/${name}/predictions/${derby.id}`) as PredictionRecord;

test('a hundred people lock in the last moment, and none of them is lost', async () => {
  const lastMoment = derby.kickOff - 1;
  await game.setNow(lastMoment);
  const answers = await Promise.all(
    CROWD_OF_100.map((name, n) =>
      lock(name, pick('WDL'[n % 3]!, { confirmed: false, ppEarned: 9 })),
    ),
  );
  for (const [n, { status, results }] of answers.entries()) {
    expect({ status, results }).toMatchObject({ status: 200, results: [{ ok: true }] });
    expect(stored(CROWD_OF_100[n]!)).toEqual({
      choice: 'WDL'[n % 3],
      confirmed: true,
      ts: lastMoment,
      lockedAt: lastMoment,
      leagueId: 2021,
      homeTeamId: derby.home,
      awayTeamId: derby.away,
      homeName: 'Arsenal',
      awayName: 'Chelsea',
      isDerby: true,
      ...(n % 3 === 2 ? { awayWin: true } : {}),
    });
  }
});

test('a lock stays as it is, and nothing is taken after kick-off', async () => {
  await game.setNow(derby.kickOff);
  const locked = stored('late0');
  expect(await lock('late0', pick('L'))).toMatchObject({
    results: [{ ok: true, already: true, patch: locked }],
  });
  expect(stored('late0')).toEqual(locked);
  const refused = { ok: false, final: true, error: CLOSED };
  expect((await lock('fresh', pick('W'))).results).toEqual([refused]);
  expect(stored('fresh')).toBeNull();
  // This request had come in time, but had to wait until after the whistle.
  expect(await lockPick(game.database, 'fresh', pick('D'), derby.kickOff - 1)).toMatchObject({
    ok: true,
    already: false,
  });
});

test('a lock that is sent again counts only where nothing else has been chosen since', async () => {
  const next = game.season.fixtures.find(({ kickOff }) => kickOff > derby.kickOff + 3_600_000)!;
  const path = `app_data/users/Nour/predictions/${next.id}`;
  const again = (choice: string, ...seen: string[]) =>
    lock('Nour', { matchId: next.id, leagueId: next.leagueId, choice, seen });
  const open = { choice: 'L', leagueId: next.leagueId };
  await game.database.write(path, open);
  expect((await again('W', 'W', 'D')).results).toEqual([
    { ok: false, final: true, error: CHOSEN_ANEW, patch: open },
  ]);
  expect(game.database.read(path)).toEqual(open);
  expect((await again('W', 'L')).results).toMatchObject([{ ok: true, already: false }]);
  expect((await again('D')).results).toMatchObject([{ ok: true, already: true }]);
});

test('says no in a way that the page understands', async () => {
  const next = game.season.fixtures.find(({ kickOff }) => kickOff > derby.kickOff + 3_600_000)!;
  const good = { matchId: next.id, leagueId: next.leagueId, choice: 'W' };
  expect(await lock('')).toMatchObject({ status: 401, error: 'Sign in first.' });
  expect((await lock('demo')).status).toBe(400);
  expect(await lock('Bruno', good)).toMatchObject({
    status: 200,
    results: [{ ok: false, final: true, error: 'Account suspended. Contact Ostrand.' }],
  });
  const unknown = { ok: false, final: true, error: 'Could not lock this pick.' };
  // A cup tie that still waits for its teams.
  const list = `cache_v2/fixtures/${next.leagueId}/data`;
  const tie = { id: 990_001, status: 'TIMED', utcDate: new Date(next.kickOff).toISOString() };
  await game.database.write(`${list}/${game.database.keys(list).length}`, tie);
  const bad = [
    { matchId: 1 },
    { choice: 'X' },
    { matchId: '../users' },
    { leagueId: 2015 },
    { matchId: tie.id },
  ];
  const { results } = await lock('Lina', ...bad.map(part => ({ ...good, ...part })), good);
  expect(results).toEqual([...bad.map(() => unknown), expect.objectContaining({ ok: true })]);
});

test('the crowd has locked too, and has no way to sign in', async () => {
  expect(CROWD.filter(name => stored(name)?.confirmed).length).toBeGreaterThan(5);
  const answer = await fetch(`${game.origin}/api/session`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ username: CROWD[0], password: '' }),
  });
  expect(answer.ok).toBe(false);
});

test('a request counts from the moment when all of it is there', async () => {
  const next = game.season.fixtures.find(({ kickOff }) => kickOff > game.clock() + 3_600_000)!;
  await game.setNow(next.kickOff - 1);
  const body = JSON.stringify({
    picks: [{ matchId: next.id, leagueId: next.leagueId, choice: 'W' }],
  });
  const sending = request(`${game.origin}/api/lock`, {
    method: 'POST',
    headers: {
      'Content-Type': 'application/json',
      'Content-Length': body.length,
      Authorization: `Bearer ${await tokenOf('Karim')}`,
    },
  });
  sending.write(body.slice(0, -1));
  await new Promise(done => setTimeout(done, 50));
  await game.setNow(next.kickOff);
  sending.end(body.slice(-1));
  const [answer] = (await once(sending, 'response')) as [IncomingMessage];
  const [text] = (await once(answer, 'data')) as [Buffer];
  expect(JSON.parse(String(text)).results).toEqual([{ ok: false, final: true, error: CLOSED }]);
});

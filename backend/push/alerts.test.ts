import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { toList } from '../../src/domain/base/toList';
import type { InboxEntry } from '../../src/domain/people/user';
import { clubOfCode } from '../football/clubs';
import type { Fixture } from '../football/fixture';
import { isGoal } from '../football/records/statistics';
import { createGame, type Game } from '../game';
import { startTestBackend } from '../testBackend';
import { createAlerts } from './alerts';
import { createTestPhones, type Received } from './testPhones';

const NOW = Date.parse('2027-01-01T12:00:00Z');
const MINUTE = 60_000;

let game: Game;
let dataDir: string;
let match: Fixture;
const phones = createTestPhones(() => game.push.publicKey);
const phone = phones.add();

const open = async (startAt: number): Promise<void> => {
  game = await createGame({ dataDir, startAt, speed: 0, seed: 7, post: phones.post });
};
const goTo = (minutes: number): Promise<void> => game.setNow(match.kickOff + minutes * MINUTE);
/** What the phone got about the match since the last time. */
const news = async (): Promise<Received[]> => {
  await game.push.settled();
  const all = phone.received.splice(0);
  return all.filter(({ payload }) => payload.tag.includes(String(match.id)));
};
const tags = async (): Promise<string[]> => (await news()).map(({ payload }) => payload.tag);
const read = <T>(path: string): T[] => toList<T>(game.database.read(path));
const tap = async (body: object): Promise<object> => {
  const answer = await fetch(`${game.origin}/api/quick-predict`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
  });
  return { status: answer.status, ...((await answer.json()) as object) };
};

beforeAll(async () => {
  dataDir = await mkdtemp(join(tmpdir(), 'trovalo-alerts-'));
  await open(NOW);
  // `demo` follows the home side.
  match = game.season.fixtures.find(
    ({ home, kickOff }) => home === clubOfCode('AHL').id && kickOff > NOW,
  )!;
  await game.database.write('app_data/push/demo/phone-01', phone.record);
  // Whatever these followers have stored about themselves, everybody else is told.
  const unreadable = { toString: 1 };
  const stored = {
    Lina: { quiet: { from: unreadable }, notifPrefs: { pausedUntil: 1e300 } },
    Karim: { leagues: [unreadable], notifPrefs: { pausedUntil: unreadable } },
    Salma: {
      myTeams: { [match.leagueId]: [unreadable] },
      notifPrefs: { quiet: { on: true, from: unreadable } },
    },
  };
  for (const [name, fields] of Object.entries(stored)) {
    const user = `app_data/users/${name}`;
    await game.database.write(`${user}/follows/${match.home}`, { goals: true });
    for (const [field, value] of Object.entries(fields)) {
      await game.database.write(`${user}/${field}`, value);
    }
  }
});
afterAll(async () => {
  await game.stop();
  await rm(dataDir, { recursive: true, force: true });
});

test('an hour to go: a reminder, an offer whose buttons lock the pick, the open room, no word of a miss', async () => {
  await goTo(-60);
  expect(await tags()).toEqual([`rem:${match.id}`]);
  await goTo(-45);
  const [offer] = await news();
  expect(offer).toMatchObject({
    // Worth something until kick-off.
    ttl: 45 * 60,
    payload: { tag: `qp:${match.id}`, title: 'Al Ahly v Zamalek', url: `/#/predict?m=${match.id}` },
  });
  const { sigs, labels, ...terms } = offer!.payload.qp!;
  expect(labels).toEqual({ W: 'Al Ahly', L: 'Zamalek' });
  const pick = { ...terms, choice: 'D', sig: sigs.D };
  for (const forged of [
    { ...pick, choice: 'W' },
    { ...pick, name: 'Lina' },
    { ...pick, exp: terms.exp + 1 },
    { ...pick, sig: undefined },
  ]) {
    expect(await tap(forged)).toMatchObject({ status: 403, ok: false });
  }
  expect(await tap(pick)).toEqual({ status: 200, ok: true });
  expect(await tap({ ...pick, choice: 'W', sig: sigs.W })).toMatchObject({ already: true });
  expect(game.database.read(`app_data/users/demo/predictions/${match.id}`)).toMatchObject({
    choice: 'D',
    confirmed: true,
  });

  await goTo(-30);
  expect(await tags()).toEqual([`room:${match.id}`]);
  await goTo(-1);
  await goTo(0);
  expect(await tags()).toEqual([`ev:${match.id}:trovalo:0-0:IN_PLAY`]);
  expect(await tap(pick)).toMatchObject({ status: 403, error: expect.stringContaining('closed') });
  // Others did miss it, phone or not.
  const missed = read<InboxEntry>('app_data/users/Omar/inbox').map(({ tag }) => tag);
  expect(missed).toContain(`miss:${match.id}`);
});

test('a goal waits for its scorer, and a new start tells nothing again', async () => {
  const { plays, length } = game.season.football.script(match);
  const goal = plays.find(isGoal)!;
  const minute = goal.at / MINUTE;
  await goTo(minute - 0.1);
  await goTo(minute);
  expect(await tags()).toEqual([]);
  await game.advance(5000);
  const [told, ...more] = await news();
  expect(more).toEqual([]);
  expect(told).toMatchObject({
    ttl: 3600,
    payload: {
      title: `⚽ GOAL! ${goal.who.name}`,
      group: String(match.id),
      head: 'Al Ahly – Zamalek',
      image: expect.stringContaining('/pictures/players/'),
      url: `/#/clubs/${match.home}`,
    },
  });
  const [line] = read('cache_v2/meta/pushlog/lines');
  expect(line).toMatchObject({ type: 'goal', who: 'demo', why: 'SENT', via: 'Chrome · Android' });

  await game.stop();
  await open(game.clock() + 10 * MINUTE);
  await game.advance(5000);
  expect(await tags()).toEqual([]);

  await goTo(length / MINUTE - 0.1);
  phone.received.splice(0);
  await goTo(length / MINUTE);
  const [end] = await news();
  expect(end?.payload.title).toMatch(/^🏁 Full time · /);
  expect(end?.payload.body).toContain('Possession');
});

test('after a goal that was taken back, the next one counts; cards and switches find their people', async () => {
  let now = NOW;
  const backend = await startTestBackend({ clock: () => now });
  const { database } = backend;
  const alerts = createAlerts(database, backend.push);
  for (const name of ['fan', 'watcher', 'calm']) await backend.accounts.ensure(name);
  await database.writeAll({
    'app_data/users/fan/follows/5100': { goals: true },
    'app_data/users/calm/follows/5100': { goals: true },
    'app_data/users/calm/notifPrefs/level': 'important',
    'app_data/roomwatch/7001/watcher': true,
  });
  const tick = async (home: number, more: object = {}): Promise<void> => {
    now += 20_000;
    const teams = {
      homeTeam: { id: 5100, name: 'Arsenal' },
      awayTeam: { id: 5106, name: 'Chelsea' },
    };
    const score = { fullTime: { home, away: 0 } };
    const utcDate = new Date(NOW - 30 * MINUTE).toISOString();
    await database.writeAll({
      'cache_v2/live/matches': [
        { id: 7001, leagueId: 2021, status: 'IN_PLAY', utcDate, ...teams, score },
      ],
      ...more,
    });
    await alerts.tell(now);
  };
  const heard = (name: string) =>
    toList<InboxEntry>(database.read(`app_data/users/${name}/inbox`)).map(({ tag, ts }) => [
      tag,
      ts,
    ]);
  const goal = 'ev:7001:goal:1-0:IN_PLAY';

  await tick(0);
  await tick(1);
  // Nobody names the scorer.
  await tick(1);
  expect(heard('fan')).toEqual([[goal, now]]);
  await tick(0);
  await tick(1);
  await tick(1);
  expect(heard('fan')).toEqual([[goal, now]]);

  const timeline = [
    { kind: 'yellow', side: 'home', name: 'Rice', min: 31 },
    { kind: 'red', side: 'away', name: 'James', min: 33 },
  ];
  await tick(1, { 'cache_v2/events/data/7001/timeline': timeline });
  const cards = (name: string) => heard(name).filter(([tag]) => String(tag).startsWith('ev:card'));
  expect(cards('fan')).toEqual([['ev:card:7001:red:away:33', now]]);
  expect(cards('watcher')).toHaveLength(2);
  expect(heard('calm')).toEqual([]);
  expect(JSON.stringify(database.read('cache_v2/meta/pushlog'))).toContain('Only important');
  await backend.end();
});

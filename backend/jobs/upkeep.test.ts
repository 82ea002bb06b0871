/*
 * Runs the whole server inside the test process, on a temporary data folder and with a clock that
 * the tests move by hand, and then reads the health report, the job records and the backup folder
 * it leaves behind. Each test begins with `open`, which shares `game` and `dataDir` with the
 * helpers. A second `open` after `game.stop()` is a restart on the same data, which is how
 * outages, losses and wrong clocks are played through. The hook at the end of each test stops the
 * server and removes the folder, so no test sees another's records.
 */
import {
  mkdir,
  mkdtemp,
  open as openFile,
  readdir,
  readFile,
  rm,
  truncate,
  writeFile,
} from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, expect, test, vi } from 'vitest';
import type { JobRecord } from '../../src/domain/health/jobGate';
import type { PulseReport } from '../../src/domain/health/pulse';
import { groupErrors } from '../../src/domain/health/reports';
import { removalOf } from '../accounts/removal';
import { createGame, type Game, type GameOptions } from '../game';
import { createTestPhones } from '../push/testPhones';
import { openBackups } from './backups';
import { restoreBackup } from './restore';

/**
 * Nine hours after the nightly backup hour of 03:00 UTC, so a first start at this time finds a
 * backup due and makes one named 12-00-00.
 */
const NOW = Date.parse('2027-01-01T12:00:00Z');
const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
/** An hour before the nightly backup. */
const NIGHT = Date.parse('2027-01-02T02:00:00Z');

/**
 * Replaced by each `open`. The helpers look it up when they are called, so they follow a restart.
 */
let game: Game;
let dataDir = '';
/**
 * The key is passed as a function because there is no game yet when this line runs.
 */
const phones = createTestPhones(() => game.push.publicKey);

/**
 * Keeps the folder it finds, so a second call in a test starts on the records of the first. The
 * options come last and can replace any default, such as `startAt`.
 */
const open = async (options: Partial<GameOptions> = {}): Promise<void> => {
  dataDir ||= await mkdtemp(join(tmpdir(), 'trovalo-upkeep-'));
  game = await createGame({ dataDir, startAt: NOW, speed: 0, seed: 7, ...options });
  // What fell due while the server was off is done after its start.
  await game.upkeep.settled();
};
// The server stops before its folder goes, so that it isn't still writing there during the
// removal.
afterEach(async () => {
  await game.stop();
  await rm(dataDir, { recursive: true, force: true });
  dataDir = '';
});

/**
 * The cast checks nothing: where the database holds no value, this is null, whatever T says.
 */
const read = <T>(path: string): T => game.database.read(path) as T;
const pulse = (): PulseReport => read('cache_v2/meta/pulse');
/**
 * Turns the list of lights into a lookup such as `{ jobs: 'ok', backup: 'bad' }`. It shows the
 * last report written, usually that of the last full hour, so most tests let an hour pass before
 * they look again.
 */
const levels = (): Record<string, string> =>
  Object.fromEntries(pulse().lights.map(({ id, level }) => [id, level]));
const post = (path: string, body: object): Promise<Response> =>
  fetch(game.origin + path, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
  });

test('the first morning: one job is late, and has caught up ten minutes later', async () => {
  await open();
  expect(pulse()).toMatchObject({
    level: 'warn',
    headline: 'A few things to watch: Data jobs, App errors.',
  });
  // This is there at once because a first start really runs the jobs that only write a report. The
  // other jobs just get a date in the past.
  expect(read('cache_v2/meta/identityreport')).toMatchObject({
    counts: { link: 1, review: 1, conflict: 1, dupes: 1 },
  });
  const videos = () => read<JobRecord>('cache_v2/meta/jobs/videos');
  expect(videos().last).toBe(NOW - 13 * HOUR);
  await game.advance(10 * MINUTE);
  expect(videos()).toEqual({ last: NOW + 10 * MINUTE });
  expect(read('cache_v2/meta/jobsrun')).toMatchObject({ step: 'picked', job: 'videos' });

  // It is now 13:10. A new report was due at 13:00; until then the light still showed how things
  // stood at noon.
  await game.advance(HOUR);
  expect(levels().jobs).toBe('ok');
});

test('a fault on twelve phones: one message, one card, and a calm day after it was cleared', async () => {
  await open({ post: phones.post });
  const phone = phones.add();
  await game.database.write('app_data/push/Ostrand/phone-01', phone.record);
  // A first start already warns of app errors, so the log is emptied to leave only the twelve sent
  // below.
  await game.database.write('errorlog', null);
  for (let n = 0; n < 12; n++) {
    await post('/api/log-error', { message: 'Broken', page: 'room', user: `player${n}` });
  }
  // Two hourly reports find the same fault, and the second must not send the message again.
  for (const hour of [1, 2]) {
    await game.setNow(NOW + hour * HOUR);
    expect(levels().errors).toBe('bad');
  }
  // Pushes go out on their own, so the count would be too early without this wait.
  await game.push.settled();
  const spikes = phone.received.filter(({ payload }) => payload.tag === 'msg:errors:spike');
  expect(spikes).toHaveLength(1);
  expect(groupErrors(read('errorlog'))).toMatchObject([{ message: 'Broken', count: 12 }]);
  expect(pulse().nums).toMatchObject({ app: 12, errors24: 12, failed: 0 });

  await game.database.write('errorlog', null);
  await game.advance(24 * HOUR);
  expect(levels().errors).toBe('ok');
  // The day that is over keeps its bad level, although the log has been emptied since.
  expect(read('cache_v2/meta/pulsedays/2027-01-01')).toMatchObject({ level: 'bad' });
});

test('after three days off, no light is red for its age', async () => {
  await open();
  await game.stop();
  await open({ startAt: NOW + 72 * HOUR });
  // `open` waits until the upkeep has settled, and the report comes after the other duties, so
  // these lights already know of the catching up.
  expect(Object.values(levels())).not.toContain('bad');
  expect(levels()).toMatchObject({ jobs: 'ok', backup: 'ok', live: 'ok', data: 'ok' });
});

test('backups are locked, seven are kept, and only a proven one counts', async () => {
  await open();
  const { database } = game;
  const folder = join(dataDir, 'backups');
  expect(levels().backup).toBe('ok');
  const [first = ''] = await readdir(folder);
  // Paths begin with this word, so finding it in the raw bytes would mean that the file can be
  // read without unlocking it.
  expect((await readFile(join(folder, first))).includes('app_data')).toBe(false);

  const backups = await openBackups(dataDir, database);
  // With the one from the start, this makes nine, from 1 to 9 January. Seven stay, so the oldest
  // left is that of the 3rd.
  for (let day = 1; day <= 8; day++) await backups.make(NOW + day * 24 * HOUR);
  const names = await readdir(folder);
  expect([names.length, names[0]]).toEqual([7, '2027-01-03T12-00-00.backup']);
  const stored = new Map<string, unknown>();
  for await (const [path, value] of backups.read(names[0]!)) stored.set(path, value);
  expect(stored.get('app_data/users/demo')).toEqual(database.read('app_data/users/demo'));

  // Nothing before the last good one goes, though there are more by now.
  await backups.make(NOW + 9 * 24 * HOUR, names[1]);
  // The seven from before and that of 10 January. Without the second argument, the one of the 3rd
  // would have gone.
  expect(await readdir(folder)).toHaveLength(8);

  // Accounts that can't be read are missing from the file, so the night before still counts.
  const real = database.read;
  const lame = {
    ...database,
    // Hides accounts whose names begin with a capital A to M, and what lies below them. Everything
    // else is the real database, so the proof has a difference to find.
    read: (path: string) => (/users\/[A-M]/.test(path) ? null : real(path)),
  };
  const proof = await (await openBackups(dataDir, lame)).make(NOW + 20 * 24 * HOUR);
  expect(proof.problems).toEqual([expect.stringMatching(/^users \d+ of \d+$/)]);
  expect(await readdir(folder)).toHaveLength(8);

  // A folder that somebody has deleted is back within the hour, and a backup with a damaged middle doesn't count.
  await rm(folder, { recursive: true });
  // The hourly duty misses the backup, forgets that it was ever made, and makes another in the
  // same pass, hence 13-00-00.
  await game.advance(HOUR);
  const [again = ''] = await readdir(folder);
  expect(again).toBe('2027-01-01T13-00-00.backup');
  // This mode changes bytes in place; `w` would empty the file first.
  const file = await openFile(join(folder, again), 'r+');
  // Five bytes far from the start leave the beginning as it was, so only reading on into the file
  // finds the damage.
  await file.write('fault', 20_000);
  await file.close();
  const told = vi.spyOn(console, 'error').mockImplementation(() => {});
  await game.advance(HOUR);
  expect(told).toHaveBeenCalledWith(`The backup ${again} can't be read:`, expect.any(Error));
  // The damaged file stays where it is, with a new one beside it.
  expect(await readdir(folder)).toEqual([again, '2027-01-01T14-00-00.backup']);
});

const mia = { username: 'Mia', email: 'mia@example.org', password: 'right-password' };
/**
 * The status tells whether the account is there: 200 if it is, 401 if it has been lost.
 */
const signIn = async (): Promise<number> => (await post('/api/session', mia)).status;
const register = (): Promise<Response> => post('/api/session', { ...mia, action: 'register' });

test('a season that loses its database: the owner hears of it', async () => {
  const warned = vi.spyOn(console, 'warn').mockImplementation(() => {});
  await open({ startAt: NIGHT });
  await register();
  await game.advance(HOUR);
  await game.stop();
  // Only the database goes. The backup of 03:00, with Mia in it, stays to compare with.
  await rm(join(dataDir, 'tree.journal'));

  await open({ startAt: NIGHT + 3 * HOUR });
  const missing = expect.stringMatching(/^\d+ of \d+ accounts are missing .* npm run restore -- /);
  expect(warned).toHaveBeenCalledWith(missing);
  expect(pulse().lights.find(({ id }) => id === 'backup')).toMatchObject({
    level: 'bad',
    text: missing,
  });
  // The server only reports the loss; accounts don't come back until somebody restores them.
  expect(await signIn()).toBe(401);
  // A phone shows only the beginning of the morning message.
  await game.advance(HOUR);
  // The pattern allows no colon before the backup's name, so the backup has to be the first
  // trouble the message mentions.
  expect(read('app_data/users/Ostrand/inbox/msg:pulse:2027-01-02/body')).toMatch(
    /^[^:]+Daily backup: /,
  );
});

test('the last night comes back: accounts, picks and pictures', async () => {
  const pick = 'app_data/users/Mia/predictions/5001';
  const link = 'app_data/rivalrymedia/cairo-derby/url';
  const upload = 'blobs/0f8fad5b-d9cb-469f-a165-70867728950e.png';
  await open({ startAt: NIGHT });
  await register();
  await game.database.write(pick, { choice: 'W', leagueId: 2021 });
  await mkdir(join(dataDir, 'blobs'), { recursive: true });
  await writeFile(join(dataDir, upload), 'a picture');
  // The file lies in `blobs`, but its address says `blob`.
  await game.database.write(link, `${game.origin}/${upload.replace('blobs', 'blob')}`);
  await game.advance(HOUR);
  // Accounts, link and picture all go, so whatever is found later can only come from the backup.
  await game.database.writeAll({ 'app_data/users': null, [link]: null });
  await game.stop();
  await rm(join(dataDir, 'blobs'), { recursive: true });

  const night = join(dataDir, 'backups/2027-01-02T03-00-00.backup');
  expect(await restoreBackup(night, dataDir)).toMatchObject({ uploads: 1 });
  await open({ startAt: NIGHT + 2 * HOUR });
  expect(await signIn()).toBe(200);
  expect(read(pick)).toEqual({ choice: 'W', leagueId: 2021 });
  expect(await (await fetch(read<string>(link))).text()).toBe('a picture');
  expect(levels().backup).toBe('ok');

  // People who leave don't count as lost.
  await game.database.writeAll(removalOf(game.database, 'Mia'));
  await game.advance(HOUR);
  expect(levels().backup).toBe('ok');
});

test('after a start with a clock that was years ahead, jobs and backups go on', async () => {
  // This leaves records dated September 2029. Taken at their word, they would keep jobs and
  // backups waiting until then.
  await open({ startAt: NOW + 1000 * 24 * HOUR });
  await game.stop();
  await open();
  expect(read('cache_v2/meta/jobs/news')).toEqual({ last: NOW });
  expect(await readdir(join(dataDir, 'backups'))).toContain('2027-01-01T12-00-00.backup');
  // This also fixes the number of lights: an eleventh makes the test fail.
  expect(Object.values(levels())).toEqual(Array(10).fill('ok'));
});

test('when the end of the database is missing, Today says so, though all accounts are there', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  await open({ startAt: NIGHT });
  const journal = join(dataDir, 'tree.journal');
  // Read without an encoding, so this is a length in bytes, as `truncate` needs.
  const { length } = await readFile(journal);
  await game.advance(HOUR);
  await game.stop();
  // Cuts off what was written after the measuring, including the note that the 03:00 backup was
  // made. The accounts are older and stay.
  await truncate(journal, length);
  await open({ startAt: NIGHT + HOUR });
  expect(pulse().lights.find(({ id }) => id === 'backup')).toMatchObject({
    level: 'bad',
    text: expect.stringMatching(/^The database is older .*2027-01-02T03-00-00.backup /),
  });

  // If nothing is missing, the owner deletes the file, as the message says, and need not wait for the light to change.
  await rm(join(dataDir, 'backups/2027-01-02T03-00-00.backup'));
  // A minute is enough because each pass asks whether the backups have been mended, and doesn't
  // wait for the hour.
  await game.advance(MINUTE);
  expect(levels().backup).toBe('ok');
  await game.advance(HOUR);
  expect(levels().backup).toBe('ok');
});

test('when the clock was ahead and goes back, Today says how to undo what it has settled', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const evening = NIGHT - 4 * HOUR;
  await open({ startAt: evening });
  // From 22:00 to 04:00, past the backup of 03:00. After the restart at 22:01 that one lies in the
  // future, so the message names the one of 22:00.
  await game.advance(6 * HOUR);
  await game.stop();
  await open({ startAt: evening + MINUTE });
  expect(pulse().lights.find(({ id }) => id === 'backup')).toMatchObject({
    level: 'bad',
    text: expect.stringMatching(/went back from 2 January .*2027-01-01T22-00-00\.backup /),
  });
});

test('a server that runs in vain is not well', async () => {
  await open();
  const { season, upkeep } = game;
  // Kept so that they can be put back below. In this test, `read` hides the helper of the same
  // name.
  const [catchUp, read] = [season.catchUp, season.videoSite.read];
  const refuse = (): Promise<never> => Promise.reject(new Error('HTTP 404'));
  season.catchUp = refuse;
  season.videoSite.read = refuse;
  season.videoSite.ask = refuse;
  for (let minutes = 10; minutes <= 120; minutes += 10) {
    // The step fails each time, and the loop has to go on regardless. The upkeep runs even after a
    // failed step, and is waited for before the clock moves again.
    await game.setNow(NOW + minutes * MINUTE).catch(() => {});
    await upkeep.settled();
  }
  expect(levels()).toMatchObject({ live: 'bad', jobs: 'bad' });
  expect(pulse().lights.find(({ id }) => id === 'jobs')?.text).toMatch(/^Stopped: videosources /);

  season.catchUp = catchUp;
  season.videoSite.read = read;
  // The next hourly report is the first that can show the recovery.
  await game.advance(HOUR);
  expect(levels()).toMatchObject({ live: 'ok', jobs: 'ok' });
});

import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, describe, expect, test } from 'vitest';
import { pathSteps, toNode } from '../../src/domain/base/jsonTree';
import { newMessageKey } from '../../src/domain/rooms/roomWindow';
import { type Access, createAccess } from './access';
import { type Caller, rightsOf } from './caller';
import { createDatabase, type Database } from './database';
import { openTreeStore, type TreeStore } from './treeStore';

const NOW = Date.parse('2027-03-06T15:00:00Z');
const MINUTE = 60_000;
const at = (minutes: number): string => new Date(NOW + minutes * MINUTE).toISOString();
const match = (id: number, minutes: number, status = 'TIMED') => ({
  id,
  utcDate: at(minutes),
  status,
  homeTeam: { id: 57, name: 'Arsenal' },
  awayTeam: { id: 61, name: 'Chelsea' },
});

const names = (...list: string[]) => Object.fromEntries(list.map(name => [name, name]));

const TREE = {
  cache_v2: {
    fixtures: {
      2021: { data: [match(501, 20), match(502, -60, 'IN_PLAY'), match(503, 300)] },
      2014: { data: [match(601, -10, 'IN_PLAY')] },
    },
    teams: { 57: { squad: [{ id: 7001, photo: 'https://a/2.png' }] } },
  },
  app_data: {
    users: Object.fromEntries(
      ['Ostrand', 'Anna', 'Ben', 'Lina', 'Karim', 'Salma', 'Farah', 'Bruno', 'Yusuf'].map(name => [
        name,
        { username: name },
      ]),
    ),
    banned: ['Bruno'],
    photoeditors: names('Lina'),
    roles: { rivalry: names('Karim'), moderator: names('Salma'), gametester: names('Farah') },
    roommutes: { Yusuf: { until: NOW + MINUTE } },
    roomleagues: { 2014: { off: true } },
    roomcontrol: { 'g-demo-2': { closed: true } },
    matchchat: { 502: { m1: { user: 'Anna', text: 'Goal!', ts: NOW } } },
    social: { players: { 7001: { comments: { c1: { user: 'Anna', text: 'Good', ts: NOW } } } } },
    friendleagues: {
      ABCDEF: { name: 'Crew', owner: 'Anna', members: { Anna: 1 } },
      FULLAA: {
        name: 'Full',
        owner: 'Anna',
        members: Object.fromEntries(Array.from({ length: 30 }, (_, place) => [`p${place}`, 1])),
      },
    },
    profiles: { Ben: { bio: 'Hi <all>' } },
    games: { demo: { tables: { 1: { count: 1 }, 2: { count: 1 } } } },
    reports: { 'comment:m502:m1': { meta: { type: 'comment', owner: 'Anna', ts: 1 } } },
    photoreports: {
      7001: { photo: 'https://a/1.png', status: 'kept', by: { Anna: 1 }, reason: 'wrong', ts: 1 },
    },
    photoflags: { 7001: { bad: true, by: 'Lina', ts: 1 } },
  },
  game_domino: { rooms: { r: { pub: '{}' } } },
};

let folder: string;
let tree: TreeStore;
let database: Database;
let access: Access;

beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'trovalo-access-'));
  tree = await openTreeStore(folder);
  database = createDatabase(tree, () => NOW);
  await database.write('', TREE);
  access = createAccess(tree, database, () => NOW);
});
afterAll(async () => {
  await tree.close();
  await rm(folder, { recursive: true });
});

/** "-" is somebody who has not signed in. */
const caller = (name: string): Caller | null =>
  name === '-' ? null : { name, rights: rightsOf(database, name), round: 0, until: NOW };

const EVERYBODY = [...Object.keys(TREE.app_data.users), '-'];

const readersOf = (path: string): string[] =>
  EVERYBODY.filter(name => access.mayRead(caller(name), pathSteps(path)!));

const writersOf = (path: string, value: unknown): string[] =>
  EVERYBODY.filter(name => access.mayWrite(caller(name), pathSteps(path)!, toNode(value)));

const SIGNED_IN = EVERYBODY.filter(name => name !== '-');
const UNBANNED = SIGNED_IN.filter(name => name !== 'Bruno');
const TEAM = ['Ostrand', 'Lina', 'Karim', 'Salma', 'Farah'];
const OWNER = ['Ostrand'];
const NOBODY: string[] = [];

test.each<[string, string[]]>([
  ['cache_v2/fixtures/2021', EVERYBODY],
  ['cache_v2/meta/vidver', EVERYBODY],
  ['cache_v2/meta/pushlog', OWNER],
  ['cache_v2/meta', OWNER],
  ['cache_v2', OWNER],
  ['app_data/users', OWNER],
  ['app_data/users/Anna/predictions', ['Ostrand', 'Anna']],
  ['app_data/banned', SIGNED_IN],
  ['app_data/fairplay', OWNER],
  ['app_data/push/Anna', ['Anna']],
  ['app_data/profiles/Anna', SIGNED_IN],
  ['app_data/profileblobs/Anna', SIGNED_IN],
  ['app_data/profileblobs', NOBODY],
  ['app_data/social/players/7001', SIGNED_IN],
  ['app_data/playerfollows/Anna', SIGNED_IN],
  ['app_data/playerfans/7001', SIGNED_IN],
  ['app_data/friendleagues', OWNER],
  ['app_data/friendleagues/ABCDEF', SIGNED_IN],
  ['app_data/myleagues/Anna', ['Anna']],
  ['app_data/reports', OWNER],
  ['app_data/reports/user:Anna/by', SIGNED_IN],
  ['app_data/reportstate', SIGNED_IN],
  ['app_data/matchchat/502', SIGNED_IN],
  ['app_data/roommutes', ['Ostrand', 'Salma']],
  ['app_data/roommutes/Yusuf', ['Ostrand', 'Salma', 'Yusuf']],
  ['app_data/roomwatch/502/Anna', ['Anna']],
  ['app_data/photoreports', ['Ostrand', 'Lina']],
  ['app_data/photoreports/7001', SIGNED_IN],
  ['app_data/starlog/57', ['Ostrand', 'Lina']],
  ['app_data/starpicks', SIGNED_IN],
  ['app_data/cardstyles', SIGNED_IN],
  ['app_data/rivalryblobs/derby', SIGNED_IN],
  ...['branding', 'brandicons', 'soundmeta', 'sounds', 'fxassets'].map(
    (area): [string, string[]] => [`app_data/${area}`, EVERYBODY],
  ),
  ['app_data/roles', SIGNED_IN],
  ['app_data/games/demo', OWNER],
  ['game_domino/rooms/r/pub', TEAM],
  ['game_domino/rooms', NOBODY],
  ['game_domino/hands/r/Farah', ['Farah']],
  ['game_domino/presence/r/Farah', ['Farah']],
  ['errorlog', OWNER],
  ['server_private/signinrounds', NOBODY],
  ['app_data', NOBODY],
  ['', NOBODY],
])('%s is read by %j', (path, readers) => {
  expect(readersOf(path)).toEqual(readers);
});

/** An id for a new message, made this many minutes from now. */
const newId = (minutes = 0): string => newMessageKey(NOW + minutes * MINUTE);
const message = (user: string, more = {}) => ({ user, text: 'Hi', ts: NOW + 59_000, ...more });
const photoReport = (by: object, more = {}) => ({
  photo: 'https://a/1.png',
  status: 'kept',
  reason: 'wrong',
  ts: 2,
  by,
  ...more,
});

const newLeague = (owner: unknown, more = {}) => ({
  name: 'New',
  owner,
  created: 1,
  members: { [String(owner)]: 1 },
  ...more,
});
const photoOf = (hex: string): string =>
  `data:image/webp;base64,${Buffer.from(hex, 'hex').toString('base64')}`;
const pngOf = (width: number): string =>
  photoOf(`89504e470d0a1a0a0000000d49484452${width.toString(16).padStart(8, '0')}00000001`);
/** A JPEG that hides its 14,000 points behind bytes without a meaning. */
const JPEG = photoOf('ffd8ffe0000400000000ffc000110836b0001000000000');

/** No number and no text can be made of it. */
const UNREADABLE = { toString: 1 };
const LONG_ID = 'x'.repeat(41);

describe('who may write', () => {
  test.each<[string, unknown, string[]]>([
    ['cache_v2/live', { ts: 1 }, NOBODY],
    ['errorlog', null, OWNER],
    ['errorlog/k', { message: 'x' }, NOBODY],
    ['server_private/signinrounds/Anna', 1, NOBODY],

    // Accounts
    ['app_data/users/Anna/leagues', [2021], ['Anna']],
    ['app_data/users/Anna/follows/57', { goals: true }, ['Anna']],
    ['app_data/users/Anna/notifPrefs/level', 'none', ['Anna']],
    ['app_data/users/Bruno/lastCheck', 1, NOBODY],
    ['app_data/users/Anna', null, NOBODY],
    ['app_data/users/Anna/passwordHash', 'x', NOBODY],
    ['app_data/users/Anna/isBanned', true, NOBODY],
    ['app_data/users/Anna/bonusPP', 500, NOBODY],
    ['app_data/users/Anna/predictions/501/choice', 'W', ['Anna']],
    ['app_data/users/Anna/predictions/501/choice', 'X', NOBODY],
    ['app_data/users/Anna/predictions/502/choice', 'W', NOBODY],
    ['app_data/users/Anna/predictions/999/choice', 'W', NOBODY],
    ['app_data/users/Anna/predictions/501/leagueId', 2021, ['Anna']],
    ['app_data/users/Anna/predictions/501/leagueId', 2014, NOBODY],
    ['app_data/users/Anna/predictions/501/confirmed', true, NOBODY],
    ['app_data/users/Anna/predictions/501', { choice: 'W', result: 'correct' }, NOBODY],
    ['app_data/banned', ['Ben'], OWNER],
    ['app_data/push/Anna/device-01', { endpoint: 'https://a' }, ['Anna']],
    ['app_data/profiles/Anna', { bio: 'Hi' }, ['Ostrand', 'Anna']],
    ['app_data/profileblobs/Anna', pngOf(512), ['Ostrand', 'Anna']],
    ['app_data/profileblobs/Anna', pngOf(14_000), NOBODY],
    ['app_data/profileblobs/Anna', JPEG, NOBODY],
    ['app_data/profileblobs/Anna', 'data:image/webp;base64,R0lGODlh', NOBODY], // a GIF
    ['app_data/profileblobs/Anna', 'javascript:1', NOBODY],

    // Players
    ['app_data/social/players/7001/ratings/Anna', 5, ['Anna']],
    ['app_data/social/players/7001/ratings/Anna', 6, NOBODY],
    ['app_data/social/players/7001/comments/c2', message('Anna'), ['Anna']],
    ['app_data/social/players/7001/comments/c1', message('Anna'), NOBODY],
    ['app_data/social/players/7001/comments/c2', message('Anna', { ts: 9e15 }), NOBODY],
    ['app_data/social/players/7001/comments/c1', null, ['Ostrand', 'Anna']],
    ['app_data/social/players/7001/reports/c1/Ben', true, ['Ben']],
    ['app_data/social/players/7001/reports/c9/Ben', true, NOBODY],
    ['app_data/playerfollows/Anna/7001', { name: 'P' }, ['Anna']],
    ['app_data/playerfans/7001/Anna', true, ['Anna']],
    ['app_data/playerfans/__check/Anna', true, ['Anna']],
    // Nobody has ever seen this player.
    ['app_data/social/players/7002/ratings/Anna', 5, NOBODY],
    ['app_data/social/players/7002/comments/c2', message('Anna'), NOBODY],
    ['app_data/playerfans/7002/Anna', true, NOBODY],

    // Friends' leagues
    ['app_data/friendleagues/GHJKLM', newLeague('Ostrand'), OWNER],
    ['app_data/friendleagues/GHJKLM', newLeague('Anna'), NOBODY],
    ['app_data/friendleagues/ABCDEF', newLeague('Ostrand'), NOBODY],
    ['app_data/friendleagues/ABCDEF/members/Ben', 1, ['Ben']],
    ['app_data/friendleagues/FULLAA/members/Ben', 1, NOBODY],
    ['app_data/friendleagues/NQPQRS/members/Ben', 1, NOBODY],
    ['app_data/friendleagues/GHJKLM', newLeague('Ostrand', { prize: 'x' }), NOBODY],
    ['app_data/friendleagues/GHJKLM', newLeague(['Ostrand']), NOBODY],
    ['app_data/friendleagues/GHJKLM/owner', 'Ostrand', NOBODY],
    ['app_data/myleagues/Anna/ABCDEF', true, ['Anna']],

    // Reports
    ['app_data/reports/user:Ben/meta', { type: 'user', owner: 'Ben', ts: 1 }, UNBANNED],
    ['app_data/reports/user:Ben/meta', { type: 'user', owner: 'Lina', ts: 1 }, NOBODY],
    ['app_data/reports/comment:7001:c1/meta', { owner: 'Anna', ts: 1 }, UNBANNED],
    ['app_data/reports/comment:7001:c1/meta', { owner: 'Ben', ts: 1 }, NOBODY],
    ['app_data/reports/comment:7001:c1/meta', { text: 'Good', ts: 1 }, UNBANNED],
    ['app_data/reports/comment:7001:c1/meta', { text: 'Bad', ts: 1 }, NOBODY], // never said
    ['app_data/reports/bio:Ben/meta', { text: 'Hi all', ts: 1 }, UNBANNED],
    ['app_data/reports/bio:Ben/meta', { text: 'Hi', ts: 1 }, NOBODY],
    ['app_data/reports/bio:Ben/by/Anna', { reason: 'spam', ts: 1, about: 'Hi all' }, ['Anna']],
    ['app_data/reports/bio:Ben/by/Anna', { reason: 'spam', ts: 1, about: 'Bad' }, NOBODY],
    ['app_data/reports/user:Nobody/meta', { type: 'user', ts: 1 }, NOBODY],
    ['app_data/reports/user:Nobody/by/Ben', { reason: 'spam', ts: 1 }, NOBODY],
    ['app_data/reports/comment:7001:c9/by/Ben', { reason: 'spam', ts: 1 }, NOBODY],
    ['app_data/reports/comment:__check:probe/by/Ben', { reason: 'other', ts: 1 }, ['Ben']],
    ['app_data/reports/nonsense/meta', { type: 'user', ts: 1 }, NOBODY],
    ['app_data/reports/comment:m502:m1/meta', { type: 'comment', ts: 1 }, NOBODY],
    ['app_data/reports/comment:m502:m1/by/Ben', { reason: 'spam', ts: 1 }, ['Ben']],
    ['app_data/reports/comment:m502:m1/by/Anna', { reason: 'spam', ts: 1 }, NOBODY],
    ['app_data/reports/user:Ben/by/Ben', { reason: 'spam', ts: 1 }, NOBODY],
    ['app_data/reports/comment:m502:m1', null, OWNER],
    ['app_data/reportstate/user:Ben', { status: 'hidden' }, OWNER],

    // Rooms
    [`app_data/matchchat/502/${newId()}`, message('Ben'), ['Ben']],
    [`app_data/matchchat/502/${newId()}`, message('Yusuf'), NOBODY],
    [`app_data/matchchat/502/${newId()}`, message('Bruno'), NOBODY],
    [`app_data/matchchat/502/${newId()}`, message('Ben', { ts: NOW - 61_000 }), NOBODY],
    [`app_data/matchchat/502/${newId()}`, message('Ben', { text: 'x'.repeat(201) }), NOBODY],
    [`app_data/matchchat/502/${newId()}`, message('Ben', { rep: { Anna: true } }), NOBODY],
    [`app_data/matchchat/502/${newId()}`, message('Ben', { text: 'See www.a.b' }), NOBODY],
    [`app_data/matchchat/502/${newId()}`, message('Ben', { text: ' <b>Hi' }), NOBODY],
    ['app_data/matchchat/502/m1', message('Anna'), NOBODY],
    [`app_data/matchchat/502/${newId(2)}`, message('Ben'), NOBODY], // would stay the newest
    ['app_data/matchchat/502/zz', message('Ben'), NOBODY],
    [`app_data/matchchat/503/${newId()}`, message('Ben'), NOBODY], // opens in 270 minutes
    [`app_data/matchchat/601/${newId()}`, message('Ben'), NOBODY], // league switched off
    [`app_data/matchchat/g-demo-1/${newId()}`, message('Ben'), ['Ben']],
    [`app_data/matchchat/g-demo-2/${newId()}`, message('Ben'), NOBODY], // closed
    [`app_data/matchchat/g-demo-3/${newId()}`, message('Ben'), NOBODY], // there is no such table
    [`app_data/matchchat/g-domino-r/${newId()}`, message('Ben'), ['Ben']],
    [`app_data/matchchat/g-domino-s/${newId()}`, message('Ben'), NOBODY],
    ['app_data/matchchat/__check/k1', message('Ben'), ['Ben']],
    ['app_data/matchchat/502/m1', null, ['Ostrand', 'Anna', 'Salma']],
    ['app_data/matchchat/502/m1/rep/Ben', true, ['Ben']],
    ['app_data/matchchat/502/m1/rep', null, OWNER],
    ['app_data/matchchat/502/m9/rep/Ben', true, NOBODY],
    ['app_data/roomcontrol/502', { closed: true }, ['Ostrand', 'Salma']],
    ['app_data/roommutes/Yusuf', null, ['Ostrand', 'Salma']],
    ['app_data/roomleagues/2021', { off: true }, OWNER],
    ['app_data/roomwatch/502/Anna', true, ['Anna']],
    ['app_data/roomwatch/504/Anna', true, NOBODY], // there is no such match

    // Editors
    ['app_data/photoreports/7001', photoReport({ Anna: 1, Ben: 2 }), ['Ostrand', 'Ben', 'Lina']],
    ['app_data/photoreports/7001', photoReport({ Ben: 2 }), ['Ostrand', 'Lina']],
    [
      'app_data/photoreports/7001',
      photoReport({ Ben: 2 }, { photo: 'https://a/2.png', status: 'open' }),
      ['Ostrand', 'Ben', 'Lina'],
    ],
    // The app shows no such picture of this player.
    [
      'app_data/photoreports/7001',
      photoReport({ Ben: 2 }, { photo: 'https://a/3.png', status: 'open' }),
      ['Ostrand', 'Lina'],
    ],
    ...[
      ...['photoflags', 'playerphotos', 'playerblobs', 'starpicks', 'starblobs', 'starlog'],
      ...['clubart', 'clubartblobs', 'clubfacts', 'celebrations', 'celebblobs', 'cardstyles'],
      'fxassets',
    ].map((area): [string, unknown, string[]] => [
      `app_data/${area}/__check`,
      'check 1',
      ['Ostrand', 'Lina'],
    ]),
    ['app_data/rivalrymedia/check-rivalry', { blob: true }, ['Ostrand', 'Karim']],
    ['app_data/rivalryblobs/__check', 'check 1', ['Ostrand', 'Karim']],

    // Settings and roles
    ['app_data/branding', { name: 'T', control: {} }, OWNER],
    ['app_data/branding/matchvideos/502', [{ title: 'A' }], ['Ostrand', 'Salma']],
    ['app_data/branding/color', 'red', NOBODY],
    ['app_data/branding/control', { maintenance: { on: true } }, OWNER],
    ['app_data/brandicons/i192', 'data:image/png;base64,AA==', OWNER],
    ['app_data/brandicons/i192', 'x', NOBODY],
    ['app_data/soundmeta', { goal: { on: true } }, OWNER],
    ['app_data/sounds/goal', 'data:audio/wav;base64,AA==', OWNER],
    ['app_data/photoeditors/Ben', 'Ben', OWNER],
    ['app_data/roles/moderator/Ben', 'Ben', OWNER],
    ['app_data/roles/__check', 'check 1', OWNER],

    // Games
    ['app_data/games/demo/doc', { user: 'anybody' }, OWNER],
    ['game_domino/presence/r/Farah', true, ['Farah']],
    ['game_domino/presence/gone/Farah', false, NOBODY],
    ['game_domino/hands/r/Farah', '[1]', NOBODY],
    ['game_domino/rooms/r/pub', '{}', NOBODY],

    // Nobody signs with another's name; a name that was there may stay.
    ['app_data/clubfacts/57', { venue: 'V', by: 'Lina' }, ['Lina']],
    ['app_data/photoflags/7001', { bad: true, by: 'Lina', ts: 2 }, ['Ostrand', 'Lina']],
    ['app_data/photoflags/7001/by', 'Ostrand', OWNER],
    ['app_data/photoflags/7001', { bad: true, by: ['Ostrand'], ts: 2 }, NOBODY],
    ['app_data/clubfacts/57/by', { name: 'Ostrand' }, NOBODY],

    // Records of editors have their fields, and fields their size
    ['app_data/clubfacts/57', { venue: 'x'.repeat(81) }, NOBODY],
    ['app_data/clubfacts/57', { motto: 'V' }, NOBODY],
    ['app_data/playerblobs/7001', `data:image/png;base64,${'A'.repeat(180_000)}`, NOBODY],
    ['app_data/starpicks/57', { status: 'replaced', url: 'http://a/1.png' }, NOBODY],

    // What people store about themselves is read by everybody's jobs and pages
    ['app_data/users/Anna/leagues', [UNREADABLE], NOBODY],
    ['app_data/users/Anna/myTeams', { 2014: [57], 2021: [UNREADABLE] }, NOBODY],
    ['app_data/users/Anna/quiet', { from: UNREADABLE }, NOBODY],
    ['app_data/users/Anna/follows/57', UNREADABLE, NOBODY],
    ['app_data/users/Anna/notifPrefs/quiet', { on: true, from: 5, to: UNREADABLE }, NOBODY],
    ['app_data/users/Anna/notifPrefs/quiet', { on: true, from: 5, to: 9, tz: 0 }, ['Anna']],
    ['app_data/profiles/Anna', { favClubs: [{ id: 57, name: UNREADABLE }] }, NOBODY],
    // Nothing takes what somebody likes, under whatever key
    ['app_data/users/Anna/leagues', { 'Dear diary': 2021 }, NOBODY],
    ['app_data/users/Anna/fixLeagues', [2021, 77], NOBODY],
    ['app_data/users/Anna/myTeams', { 2021: [57] }, ['Anna']],
    ['app_data/users/Anna/myTeams', { 2021: [58] }, NOBODY],
    ['app_data/users/Anna/myTeams', { 2021: { 'Dear diary': 57 } }, NOBODY],
    ['app_data/users/Anna/myTeams', { 'Dear diary': [57] }, NOBODY],
    ['app_data/users/Anna/follows/Dear-diary', { goals: true }, NOBODY],
    ['app_data/users/Anna/notifPrefs/diary', 'Dear diary', NOBODY],
    ['app_data/push/Anna/device-01', { endpoint: 'https://a', diary: 'x' }, NOBODY],
    ['app_data/profiles/Anna', { interests: ['Dear diary'] }, NOBODY],
    // Visitors load its pictures
    [
      'app_data/profiles/Anna',
      { favPlayers: [{ id: 7001, photo: 'https://a/2.png' }] },
      ['Ostrand', 'Anna'],
    ],
    ['app_data/profiles/Anna', { favPlayers: [{ id: 7001, photo: 'https://a/9.png' }] }, NOBODY],
    ['app_data/playerfollows/Anna/7001', { name: 'P', photo: 'https://a/9.png' }, NOBODY],
    ['app_data/profiles/Lina/__check', 'check 1', ['Ostrand', 'Lina']],
    ['app_data/playerfollows/Anna/7001', { name: 'P', ts: 1e300, photo: UNREADABLE }, NOBODY],

    // Ids have at most 40 characters
    [`app_data/roomwatch/${LONG_ID}/Anna`, true, NOBODY],
    [`app_data/playerfollows/Anna/${LONG_ID}`, { name: 'P' }, NOBODY],
    [`app_data/users/Anna/follows/${LONG_ID}`, { goals: true }, NOBODY],
  ])('%s = %j: %j', (path, value, writers) => {
    expect(writersOf(path, value)).toEqual(writers);
  });

  test('a locked pick stays as it is', async () => {
    const pick = 'app_data/users/Ben/predictions/501';
    expect(writersOf(`${pick}/choice`, 'D')).toEqual(['Ben']);
    await database.write(pick, { choice: 'W', confirmed: true });
    expect(writersOf(`${pick}/choice`, 'D')).toEqual(NOBODY);
    expect(writersOf(`${pick}/choice`, null)).toEqual(NOBODY);
  });

  test('a role ends with its list entry, and begins with a new sign-in', async () => {
    const path = pathSteps('app_data/clubfacts/57/venue')!;
    const lina = caller('Lina');
    const ben = caller('Ben');
    await database.write('app_data/photoeditors', names('Ben'));
    expect(access.mayWrite(lina, path, 'x')).toBe(false);
    expect(access.mayWrite(ben, path, 'x')).toBe(false);
    expect(access.mayWrite(caller('Ben'), path, 'x')).toBe(true);
  });
});

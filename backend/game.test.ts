import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, describe, expect, test } from 'vitest';
import { titleMentionsTeam } from '../src/domain/clubs/names/titles';
import type { Match, MatchMark } from '../src/domain/match/match';
import { canPredict, isLive, isStale, matchTime } from '../src/domain/match/matchStates';
import { fanFilter } from '../src/domain/people/follows';
import { normalizeUser, type PredictionRecord, type UserRecord } from '../src/domain/people/user';
import type { FairPlayReport } from '../src/domain/picks/fairPlay';
import { offeredMatches, quickPickMatches } from '../src/domain/picks/quickPredict';
import type { BoardRow } from '../src/domain/picks/rankUsers';
import { freshResults } from '../src/domain/picks/recentResults';
import { buildResultRows } from '../src/domain/picks/results';
import { roomWindow } from '../src/domain/rooms/roomWindow';
import type { FeedVideo } from '../src/providers/youtube';
import { clubById, clubOfCode } from './football/clubs';
import type { Fixture } from './football/fixture';
import { createCrowd } from './football/people/crowd';
import { isGoal } from './football/records/statistics';
import { talkOf } from './football/talk/talk';
import { videoId } from './football/videos/videoIds';
import { createGame, type Game } from './game';

const NOW = Date.parse('2027-01-01T12:00:00Z');
const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

const folders: string[] = [];
const open = async (dataDir?: string, startAt = NOW): Promise<Game & { dataDir: string }> => {
  const folder = dataDir ?? (await mkdtemp(join(tmpdir(), 'trovalo-game-')));
  folders.push(folder);
  return {
    ...(await createGame({ dataDir: folder, startAt, speed: 0, seed: 7 })),
    dataDir: folder,
  };
};
afterAll(() => Promise.all(folders.map(folder => rm(folder, { recursive: true, force: true }))));

const read = <T>(game: Game, path: string): T => game.database.read(path) as T;
const board = (game: Game) => read<{ rows: BoardRow[] }>(game, 'cache_v2/leaderboard').rows;
const liveList = (game: Game) => read<{ matches: Match[] }>(game, 'cache_v2/live').matches;
const fixturesOf = (game: Game, leagueId: number) =>
  read<{ data: Match[] }>(game, `cache_v2/fixtures/${leagueId}`).data;
const user = (game: Game, name: string): UserRecord =>
  normalizeUser(read<UserRecord>(game, `app_data/users/${name}`));
const matchOf = (game: Game, home: string, away: string): Fixture =>
  game.season.fixtures.find(
    fixture =>
      fixture.home === clubOfCode(home).id &&
      fixture.away === clubOfCode(away).id &&
      Math.abs(fixture.kickOff - NOW) < 10 * 24 * HOUR,
  )!;

describe('the first moment', () => {
  let game: Game;
  let demo: UserRecord;
  let matches: Match[];
  beforeAll(async () => {
    game = await open();
    demo = user(game, 'demo');
    matches = demo.leagues!.flatMap(id => fixturesOf(game, id)).filter(m => fanFilter(demo, m));
  });
  afterAll(() => game.stop());

  test('shows a match in every state', () => {
    const states = liveList(game).map(({ status, score, homeTeam }) => [
      homeTeam.short,
      status,
      `${score?.fullTime?.home}-${score?.fullTime?.away}`,
    ]);
    expect(states).toEqual(
      expect.arrayContaining([
        ['Liverpool', 'IN_PLAY', '2-1'],
        ['Newcastle', 'PAUSED', '1-1'],
        ['Pyramids', 'TIMED', 'undefined-undefined'],
        ['Ismaily', 'SCHEDULED', 'undefined-undefined'],
        ['Tottenham', 'FINISHED', expect.any(String)],
      ]),
    );
    const all = matches.map(match => roomWindow(match, NOW).state);
    expect(new Set(all)).toEqual(new Set(['early', 'open', 'closed']));
    expect(matches.filter(match => isStale(match, NOW))).toHaveLength(1);
    expect(matches.filter(match => isLive(match, NOW))).toHaveLength(3);
  });

  test('offers four quick picks of five, and six missed matches', () => {
    const soon = quickPickMatches(demo, matches, NOW);
    expect(soon).toHaveLength(5);
    expect(offeredMatches(soon, {}, NOW)).toHaveLength(4);
    const missed = matches.filter(
      match =>
        matchTime(match) <= NOW &&
        matchTime(match) > NOW - 24 * HOUR &&
        !['POSTPONED', 'CANCELLED'].includes(match.status) &&
        !demo.predictions?.[match.id]?.choice,
    );
    expect(missed.map(({ status }) => status)).toEqual(Array(6).fill('FINISHED'));
  });

  test('gives demo a history with every kind of pick', () => {
    const picks = Object.entries(demo.predictions!);
    const kinds: Record<string, (pick: PredictionRecord, id: string) => unknown> = {
      right: pick => pick.result === 'correct' && !pick.fan,
      wrong: pick => pick.result === 'wrong' && !pick.fan,
      fan: pick => pick.fan && pick.result === 'correct' && pick.ppEarned === undefined,
      chosen: pick => pick.choice && !pick.confirmed,
      waiting: pick => pick.confirmed && !pick.result,
      'away win in a derby': pick => pick.awayWin && pick.isDerby && pick.ppEarned,
      'with a streak': pick => pick.leagueId === 2021 && pick.ppEarned === 3,
      'of a forgotten match': (pick, id) =>
        pick.result && !game.season.fixtures.some(fixture => String(fixture.id) === id),
    };
    for (const [kind, fits] of Object.entries(kinds)) {
      expect(
        picks.some(([id, pick]) => fits(pick, id)),
        kind,
      ).toBe(true);
    }
    const known = Object.fromEntries(matches.map(match => [match.id, match]));
    const fresh = freshResults(buildResultRows(demo, known), { base: 0, ids: [] }, NOW);
    expect(fresh).toHaveLength(14);
  });

  test('has a full board of honest players', () => {
    expect(board(game).length).toBeGreaterThan(60);
    for (const { name, right, wrong } of board(game)) {
      expect(right + wrong, name).toBeLessThanOrEqual(60);
    }
    const { flagged } = read<FairPlayReport>(game, 'app_data/fairplay');
    expect(flagged.map(({ name }) => name)).toEqual(['Bruno']);
  });

  test.each([
    ['TOT', 'AVL', 200, 0],
    ['RBL', 'JUV', 200, 150],
    ['WHU', 'BUR', 401, 150],
  ])(
    'its video site shows %s against %s: HTTP %i, player error %i',
    async (home, away, status, error) => {
      const { id: of } = matchOf(game, home, away);
      const id = videoId({ kind: 'highlights', place: 0, of, part: 0 });
      const get = (path: string) => fetch(game.origin + path);
      const page = encodeURIComponent(`${game.origin}/watch?v=${id}`);
      expect((await get(`/oembed?format=json&url=${page}`)).status).toBe(status);
      expect(await (await get(`/embed/${id}`)).text()).toContain(`data-error="${error}"`);
      expect((await get(`/vi/${id}/hqdefault.jpg`)).headers.get('Content-Type')).toBe('image/png');
    },
  );

  test('names players and clubs the same everywhere', () => {
    const { id, home, away } = matchOf(game, 'LIV', 'MUN');
    const squads = [home, away].flatMap(club =>
      read<{ squad: { name: string }[] }>(game, `cache_v2/teams/${club}`).squad.map(p => p.name),
    );
    const { timeline } = read<{ timeline: MatchMark[] }>(game, `cache_v2/events/data/${id}`);
    expect(timeline.map(({ kind }) => kind)).toEqual(['goal', 'yellow', 'pen', 'red', 'og']);
    for (const { name } of timeline) expect(squads).toContain(name);
    const detail = read<{ commentary: unknown[] }>(game, `cache_v2/events/detail/${id}`);
    expect(detail.commentary.length).toBeGreaterThanOrEqual(30);

    const channels = read<Record<string, { items?: { title: string }[] }>>(
      game,
      'cache_v2/videos/_src',
    );
    const titles = Object.values(channels).flatMap(({ items = [] }) => items.map(v => v.title));
    const last = matchOf(game, 'TOT', 'AVL');
    const about = titles.filter(title =>
      [last.home, last.away].every(club => titleMentionsTeam(title, clubById(club))),
    );
    expect(about.length).toBeGreaterThan(0);
  });
});

test('a match is played: kick-off, goal, scorer, last whistle, points', async () => {
  const game = await open();
  const fixture = matchOf(game, 'ARS', 'CHE');
  const script = game.season.football.script(fixture);
  const goal = script.plays.find(isGoal)!;
  const now = () => liveList(game).find(({ id }) => id === fixture.id)!;
  const scorers = () =>
    read<{ goals?: MatchMark[] } | null>(game, `cache_v2/events/data/${fixture.id}`)?.goals ?? [];

  await game.setNow(fixture.kickOff);
  expect(now()).toMatchObject({ status: 'IN_PLAY', minute: 1, score: { fullTime: { home: 0 } } });
  expect(canPredict(now(), null, fixture.kickOff)).toBe(false);

  await game.setNow(fixture.kickOff + goal.at);
  const { home, away } = now().score!.fullTime!;
  expect(home! + away!).toBe(1);
  expect(scorers()).toEqual([]);
  await game.advance(5_000);
  expect(scorers()).toMatchObject([{ name: goal.who.name }]);

  const before = board(game);
  await game.setNow(fixture.kickOff + script.length);
  expect(now().status).toBe('FINISHED');
  expect(fixturesOf(game, 2021).find(({ id }) => id === fixture.id)).toMatchObject({
    status: 'FINISHED',
    score: now().score,
  });
  expect(board(game)).not.toEqual(before);
  await game.stop();
});

test('two minutes after the final whistle there are videos, and more on demand', async () => {
  const game = await open();
  const fixture = matchOf(game, 'LIV', 'MUN');
  const end = fixture.kickOff + game.season.football.script(fixture).length;
  const stamp = () => read<number>(game, 'cache_v2/meta/vidver');
  const ids = () =>
    Object.values(read<Record<string, { items?: FeedVideo[] }>>(game, 'cache_v2/videos/_src'))
      .flatMap(({ items = [] }) => items)
      .map(({ id }) => id);

  await game.setNow(end + MINUTE);
  const [before, known] = [stamp(), ids()];
  await game.advance(MINUTE);
  expect(stamp()).toBeGreaterThan(before);
  const fresh = ids().filter(id => !known.includes(id));
  expect(fresh).toHaveLength(1);
  expect(game.season.videoSite.find(fresh[0]!)?.title).toMatch(/^HIGHLIGHTS \| Liverpool/);

  const [later, seen] = [stamp(), ids()];
  expect(await game.upkeep.fetchVideos()).toMatchObject({ clubs: { videos: 8 } });
  expect(ids().filter(id => !seen.includes(id))).toHaveLength(1);
  expect(stamp()).toBeGreaterThan(later);
  const answer = await fetch(`${game.origin}/api/fetch-videos`, { method: 'POST' });
  expect(answer.status).toBe(401);
  await game.stop();
});

test('people talk in the rooms, except where a moderator has closed one or muted them', async () => {
  const game = await open();
  const fixture = matchOf(game, 'LIV', 'MUN');
  const { id } = fixture;
  const room = `app_data/matchchat/${id}`;
  const lines = () =>
    Object.entries(read<Record<string, { user: string; rep?: object }>>(game, room));
  expect(lines()).toHaveLength(15);
  expect(lines().filter(([, { rep }]) => Object.keys(rep ?? {}).length === 3)).toHaveLength(1);

  const [[deleted]] = lines() as [[string, unknown]];
  await game.database.write(`${room}/${deleted}`, null);
  await game.database.write(`app_data/roomcontrol/${id}`, { closed: true });
  await game.advance(5 * MINUTE);
  expect(lines()).toHaveLength(14);

  await game.database.write(`app_data/roomcontrol/${id}`, null);
  const next = talkOf(
    game.season.football,
    createCrowd(game.season.football, game.season.fixtures),
    fixture,
  ).find(({ at }) => at > game.clock())!;
  await game.database.write(`app_data/roommutes/${next.user}`, { until: game.clock() + HOUR });
  const before = lines().map(([key]) => key);
  for (let minute = 0; minute < 20; minute++) await game.advance(MINUTE);
  const added = lines().filter(([key]) => !before.includes(key));
  expect(added.length).toBeGreaterThan(20);
  expect(added.map(([, { user }]) => user)).not.toContain(next.user);
  expect(lines().map(([key]) => key)).not.toContain(deleted);
  await game.stop();
});

test('three days off: the season goes on where it stood, and the same seed and clock agree', async () => {
  const later = NOW + 3 * 24 * HOUR;
  const first = await open();
  const waiting = matchOf(first, 'BHA', 'FUL');
  await first.stop();
  const again = await open(first.dataDir, later);
  const twin = await open();
  await twin.setNow(later);

  expect(again.season.fixtures.slice(0, first.season.fixtures.length)).toEqual(
    first.season.fixtures,
  );
  expect(fixturesOf(again, 2021).find(({ id }) => id === waiting.id)?.status).toBe('FINISHED');
  expect(liveList(again).some(({ status }) => status === 'IN_PLAY')).toBe(true);
  const settled = Object.values(user(again, 'Mirna').predictions!).filter(({ result }) => result);
  const old = Object.values(user(again, 'Mirna').predictions!).filter(({ result }) => !result);
  expect(settled.length).toBeGreaterThan(old.length);
  expect(board(again)).toEqual(board(twin));
  // The pictures' addresses contain the port of this start.
  const crest = liveList(again)[0]!.homeTeam.crest!;
  expect(crest.startsWith(`${again.origin}/pictures/`)).toBe(true);
  expect((await fetch(crest)).headers.get('Content-Type')).toBe('image/svg+xml');
  expect(JSON.stringify(again.database.read('app_data'))).not.toContain(`${first.origin}/`);
  await Promise.all([again.stop(), twin.stop()]);
});

test('after months off, no pick waits for its result, and no old goals are left', async () => {
  const first = await open();
  await first.stop();
  const later = NOW + 170 * 24 * HOUR;
  const again = await open(first.dataDir, later);
  const played = again.season.fixtures.filter(({ kickOff }) => kickOff < later - 2 * HOUR);
  const people = Object.values(read<Record<string, UserRecord>>(again, 'app_data/users'));
  const waiting = people.flatMap(({ predictions = {} }) =>
    played.filter(({ id }) => predictions[id]?.confirmed && !predictions[id].result),
  );
  const told = again.database.keys('cache_v2/events/data');
  const old = played.filter(({ kickOff }) => kickOff < later - 8 * 24 * HOUR);

  expect(again.season.fixtures.at(-1)!.season).toBe(2);
  expect(waiting).toEqual([]);
  expect(old.filter(({ id }) => told.includes(String(id)))).toEqual([]);
  await again.stop();
});

test('when a clock that was months ahead goes back, this week has its matches and goals again', async () => {
  const first = await open();
  const goalsOf = (game: Game): string[] => game.database.keys('cache_v2/events/data');
  const [matches, goals] = [fixturesOf(first, 2021), goalsOf(first)];
  await first.stop();
  const ahead = await open(first.dataDir, NOW + 170 * 24 * HOUR);
  await ahead.advance(MINUTE);
  await ahead.stop();
  const again = await open(first.dataDir, NOW + MINUTE);

  const soon = matches.filter(({ utcDate }) => Date.parse(utcDate) > NOW).map(({ id }) => id);
  expect(fixturesOf(again, 2021).map(({ id }) => id)).toEqual(expect.arrayContaining(soon));
  expect(goalsOf(again)).toEqual(expect.arrayContaining(goals));
  await again.stop();
});

test('a folder from an earlier version gets the matches of today, and people keep their picks', async () => {
  const older = await open();
  const { predictions } = user(older, 'demo');
  await older.database.writeAll({
    'server_private/season/lists': null,
    'server_private/season/fixtures/540100': { id: 540_100, kickOff: NOW },
    'cache_v2/events/data/540100': { 0: { minute: 1 } },
    'app_data/users/demo/inbox/qp:540100': { title: 'Arsenal v Chelsea', ts: NOW },
  });
  await older.stop();
  const today = await open(older.dataDir, NOW + 40 * 24 * HOUR);

  expect(liveList(today).filter(({ status }) => status === 'IN_PLAY').length).toBeGreaterThan(1);
  expect(Object.keys(user(today, 'demo').predictions!)).toEqual(Object.keys(predictions!));
  expect(today.database.read('server_private/season/fixtures')).toBeNull();
  expect(today.database.read('cache_v2/events/data/540100')).toBeNull();
  expect(Object.keys(user(today, 'demo').inbox!)).not.toContain('qp:540100');
  await today.stop();
});

/*
 * Walks the stored clubs once and condenses the state of their squads, coaches, artwork and videos
 * into a single record at `cache_v2/health`. Totals and lists of clubs with gaps grow in the same
 * pass; the leagues' fixtures and the number of AI texts come after it. The database is written
 * only once, at the end, so a run that throws earlier leaves the former record as it was.
 */
import { isRecord } from '../../src/domain/base/isRecord';
import type { Json } from '../../src/domain/base/jsonTree';
import { toList } from '../../src/domain/base/toList';
import { teamNamespace } from '../../src/domain/clubs/clubIdentity';
import { ACTIVE_LEAGUES } from '../../src/domain/match/leagues';
import { matchList } from '../../src/domain/picks/settling';
import { breathe } from '../base/breathe';
import type { Database } from '../database/database';

/** Clubs with fewer photos are named. */
const MIN_SHARE = 0.8;

interface SquadCount {
  total: number;
  have: number;
  hidden: number;
}

/**
 * The subtraction relies on a linked photo being present in `photo` too. With 25 players, 22
 * pictures and 3 of them linked, `have` is 19 and `hidden` is 3.
 */
const countSquad = (squad: unknown): SquadCount => {
  const players = toList<{ photo?: string; photoLinked?: boolean }>(squad);
  const hidden = players.filter(({ photoLinked }) => photoLinked).length;
  const pictured = players.filter(({ photo }) => photo).length;
  return { total: players.length, have: pictured - hidden, hidden };
};

const hasSome = (record: Json): boolean => isRecord(record) && !record.miss;

/** How complete the football data is: photos, artwork, videos, texts, and how fresh each league. */
export const writeDataHealth = async (database: Database, now: number): Promise<void> => {
  const read = (path: string): Json => database.read(`cache_v2/${path}`);
  const counts = {
    clubs: 0,
    players: 0,
    withPhoto: 0,
    wikiHidden: 0,
    coaches: 0,
    coachesWithPhoto: 0,
    artCovered: 0,
    videosCovered: 0,
  };
  const weak: { club: string; have: number; total: number }[] = [];
  const noArt: string[] = [];
  const noCoachPhoto: string[] = [];

  for (const id of database.keys('cache_v2/teams')) {
    // The other sources have the same clubs once more.
    if (teamNamespace(id) !== 'fd') continue;
    await breathe();
    const team = read(`teams/${id}`);
    // The ids were listed before the pauses, so a club can be gone by now. It then counts nowhere,
    // not even in `clubs`.
    if (!isRecord(team)) continue;
    const club = String(team.short ?? team.name);
    const { total, have, hidden } = countSquad(team.squad);
    counts.clubs += 1;
    counts.players += total;
    counts.withPhoto += have;
    counts.wikiHidden += hidden;
    // Exactly the share is enough: of 25 players, 20 photos pass and 19 don't. An empty squad is
    // never named, since 0 < 0 is false.
    if (have < total * MIN_SHARE) weak.push({ club, have, total });
    if (isRecord(team.coach)) {
      counts.coaches += 1;
      if (team.coach.photo) counts.coachesWithPhoto += 1;
      else noCoachPhoto.push(club);
    }
    if (hasSome(read(`teamart/${id}`))) counts.artCovered += 1;
    else noArt.push(club);
    if (hasSome(read(`videos/${id}`))) counts.videosCovered += 1;
  }

  // A league without a stored record is left out, not shown with 0 matches.
  const freshness = ACTIVE_LEAGUES.flatMap(({ id, name }) => {
    const fixtures = read(`fixtures/${id}`);
    return isRecord(fixtures)
      ? [{ league: name, matches: matchList(fixtures).length, ts: fixtures.ts }]
      : [];
  });
  const aiTexts = database.keys('cache_v2/ai').length;
  await database.write('cache_v2/health', {
    ts: now,
    ...counts,
    aiTexts,
    freshness,
    weak,
    noArt,
    noCoachPhoto,
  });
};

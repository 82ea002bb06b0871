import { useEffect, useMemo } from 'preact/hooks';
import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import { recallLeagues } from '../../core/stores/matchMemo';
import { teamMatches } from '../../domain/clubs/clubs';
import type {
  FplStats,
  StandingRow,
  TeamArt,
  TeamRecord,
} from '../../domain/clubs/footballRecords';
import type { NamedTeam } from '../../domain/clubs/names/text';
import { titleMentionsTeam } from '../../domain/clubs/names/titles';
import type { NewsItem } from '../../domain/clubs/playerNews';
import { type SeasonSum, seasonSums } from '../../domain/clubs/seasonSum';
import { standingsRowOf } from '../../domain/clubs/standingsRowOf';
import { FPL_LEAGUE_ID } from '../../domain/match/leagues';
import type { Match, TeamRef } from '../../domain/match/match';
import { useLiveScores } from '../../football/useLiveScores';
import type { ListedVideo } from '../../football/video/VideoCard';
import type { ChannelVideo } from '../../providers/matchVideos';
import { teamsOf } from '../../providers/matchVideos/teamUniverse';
import { mergeVideos } from '../../providers/youtube';

/** A club as an address or a tile names it. */
export type OpenTeam = Pick<TeamRef, 'id' | 'name'> & Partial<TeamRef>;

export type ClubVideo = ListedVideo & ChannelVideo;
export type ScorerStats = ReadonlyMap<number | string, SeasonSum>;

/** What is told about a club itself. */
interface OwnPieces {
  art: TeamArt | null;
  news: NewsItem[];
  /** Its own videos, and those of all channels. */
  videos: readonly [own: readonly ClubVideo[], channels: readonly ClubVideo[]];
}

/** What its leagues say about it. */
interface LeaguePieces {
  matches: Match[];
  /** The matches of all clubs in its leagues. */
  leagueMatches: readonly Match[];
  /** The table that lists the club. */
  rows: { leagueId: number; rows: StandingRow[] } | null;
}

export interface ClubData extends LeaguePieces, Pick<OwnPieces, 'art' | 'news'> {
  videos: ClubVideo[];
  /** The seasons of all its leagues' scorers, by player id; undefined until all of them are there. */
  stats: ScorerStats | undefined;
  fpl: Record<string, FplStats> | null;
  status: 'loading' | 'ready' | 'error';
  /** Null when the server knows no such club. */
  club: TeamRecord | null;
  /** The record is there, but what is told about the club is still on its way. */
  isGathering: boolean;
  /** Some of it couldn't be read, and comes once the line is back. */
  isPartial: boolean;
  /** Tries again to read a record that could not be read. */
  retry(): void;
}

export type ClubMatchesRepo = Pick<
  Services['matches'],
  | 'fetchTeam'
  | 'fetchFixtures'
  | 'fetchStandings'
  | 'fetchScorers'
  | 'fetchFplStats'
  | 'fetchTeamArt'
  | 'fetchNews'
  | 'fetchVideos'
> &
  Partial<Pick<Services['matches'], 'fetchSourceFeeds' | 'subscribeLive'>>;

const NOTHING_OWN: OwnPieces = { art: null, news: [], videos: [[], []] };
const NO_LEAGUES: LeaguePieces = { matches: [], leagueMatches: [], rows: null };

/** What fails is left out; the rest of the page still shows. */
const orElse = <T, F>(reading: Promise<T>, fallback: F): Promise<T | F> =>
  reading.catch(() => fallback);

/** What separates the two clubs of a match in a title: "v", or the score. */
const BETWEEN_CLUBS = /\s(?:vs?\.?|x|[-–—×]|ve|contre|contra|\d+\s*[-–:]\s*\d+)\s/i;

/**
 * Among its rivals, "Barcelona" alone no longer means Espanyol de Barcelona. Each side is read by itself too,
 * or a match between the two would be nobody's.
 */
const isAbout = (title: string, team: OpenTeam, rivals: readonly NamedTeam[]): boolean =>
  [title, ...title.split(BETWEEN_CLUBS)].some(part => titleMentionsTeam(part, team, rivals));

/** The club's own videos, and those of the channels that name it. */
export const videosOf = (
  [own, channels]: OwnPieces['videos'],
  team: OpenTeam,
  leagueMatches: readonly Match[],
): ClubVideo[] => {
  const rivals = teamsOf(leagueMatches);
  return mergeVideos<ClubVideo>(
    own,
    channels.filter(({ title }) => isAbout(title, team, rivals)),
  );
};

export const readOwn = async (repo: ClubMatchesRepo, { id }: OpenTeam): Promise<OwnPieces> => {
  const [art, news, own, feeds] = await Promise.all([
    orElse(repo.fetchTeamArt(id), null),
    orElse(repo.fetchNews(id), null),
    orElse(repo.fetchVideos(id), null),
    repo.fetchSourceFeeds ? orElse(repo.fetchSourceFeeds(), null) : null,
  ]);
  return { art, news: news?.items ?? [], videos: [own?.items ?? [], feeds?.items ?? []] };
};

export const readLeagues = async (
  repo: ClubMatchesRepo,
  { id }: OpenTeam,
  leagueIds: readonly number[],
): Promise<LeaguePieces> => {
  const [fixtures, tables] = await Promise.all([
    Promise.all(leagueIds.map(league => orElse(repo.fetchFixtures(league), null))),
    Promise.all(leagueIds.map(league => orElse(repo.fetchStandings(league), null))),
  ]);
  const leagueMatches = fixtures.flatMap(answer => answer?.matches ?? []);
  const listed = tables.findIndex(table => standingsRowOf(table?.rows, id));
  return {
    matches: teamMatches([leagueMatches], id),
    leagueMatches,
    rows: listed < 0 ? null : { leagueId: leagueIds[listed]!, rows: tables[listed]!.rows },
  };
};

/** The scorers of whole leagues: they weigh more than all the rest. */
export const readScorers = async (
  repo: ClubMatchesRepo,
  leagueIds: readonly number[],
): Promise<ScorerStats> => {
  const scorers = await Promise.all(leagueIds.map(id => orElse(repo.fetchScorers(id), [])));
  return new Map(seasonSums(scorers.flat()).map(season => [season.playerId, season]));
};

/** Asks ahead: whoever reads the same a moment later shares the answers. */
const askAlong = (repo: ClubMatchesRepo, { id }: OpenTeam): void => {
  for (const league of recallLeagues(id)) {
    void orElse(repo.fetchFixtures(league), null);
    void orElse(repo.fetchStandings(league), null);
  }
};

/**
 * The club's record and what is told about it are asked for together, and so is what its leagues tell, where this
 * device knows them; the others follow, as the record names them. Scores stay up to date: an alert of a goal leads
 * to this page.
 */
export const useClubData = (repo: ClubMatchesRepo, team: OpenTeam): ClubData => {
  const keys = [repo, team.id];
  const record = useLoaded(() => repo.fetchTeam(team.id), keys);
  const own = useLoaded(() => readOwn(repo, team), keys);
  useEffect(() => askAlong(repo, team), keys);
  const club = record.value;
  const isThere = club !== undefined;
  const leagueIds = club?.leagueIds ?? [];
  const leagues = useLoaded(isThere && (() => readLeagues(repo, team, leagueIds)), [...keys, club]);
  const stats = useLoaded(isThere && (() => readScorers(repo, leagueIds)), [...keys, club]);
  // It has every player of that game, and only the squad shows them: nothing else waits for it.
  const isInFantasy = leagueIds.includes(FPL_LEAGUE_ID);
  const fantasy = useLoaded(isInFantasy && repo.fetchFplStats, keys);

  const isGathering = isThere && !(own.value && leagues.value);
  const { art, news, videos } = own.value ?? NOTHING_OWN;
  const told = leagues.value ?? NO_LEAGUES;
  const { leagueMatches } = told;
  return {
    ...told,
    art,
    news,
    // Each title is compared with the names of many clubs.
    videos: useMemo(
      () => (isThere && !isGathering ? videosOf(videos, club ?? team, leagueMatches) : []),
      [videos, club, isGathering, leagueMatches],
    ),
    stats: stats.isPartial ? undefined : stats.value,
    fpl: fantasy.value && Object.keys(fantasy.value).length ? fantasy.value : null,
    matches: useLiveScores(repo, told.matches),
    status: isThere ? 'ready' : record.isLoading ? 'loading' : 'error',
    club: club ?? null,
    isGathering,
    isPartial: own.isPartial || leagues.isPartial,
    retry: record.reload,
  };
};

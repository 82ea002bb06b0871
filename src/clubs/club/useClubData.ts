import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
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

export interface ClubPieces {
  matches: Match[];
  /** Those of all clubs in its leagues. */
  leagueMatches: readonly Match[];
  /** The table that lists the club. */
  rows: { leagueId: number; rows: StandingRow[] } | null;
  /** The seasons of all its leagues' scorers, by player id. */
  stats: ScorerStats | null;
  fpl: Record<string, FplStats> | null;
  art: TeamArt | null;
  news: NewsItem[];
  videos: ClubVideo[];
}

export interface ClubData extends ClubPieces {
  status: 'loading' | 'ready' | 'error';
  /** Null when the server knows no such club. */
  club: TeamRecord | null;
  /** The record is there, but what is told about the club is still on its way. */
  isGathering: boolean;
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

const NOTHING: ClubPieces = {
  matches: [],
  leagueMatches: [],
  rows: null,
  stats: null,
  fpl: null,
  art: null,
  news: [],
  videos: [],
};

/** What fails is left out; the rest of the page still shows. */
const orElse = <T, F>(reading: Promise<T>, fallback: F): Promise<T | F> =>
  reading.catch(() => fallback);

/** What parts the two clubs of a match in a title: "v", or the score. */
const BETWEEN_CLUBS = /\s(?:vs?\.?|x|[-–—×]|ve|contre|contra|\d+\s*[-–:]\s*\d+)\s/i;

/**
 * Among its rivals, "Barcelona" alone no longer means Espanyol de Barcelona. Each side is read by itself too,
 * or a match between the two would be nobody's.
 */
const isAbout = (title: string, team: OpenTeam, rivals: readonly NamedTeam[]): boolean =>
  [title, ...title.split(BETWEEN_CLUBS)].some(part => titleMentionsTeam(part, team, rivals));

const readVideos = async (
  repo: ClubMatchesRepo,
  team: OpenTeam,
  leagueMatches: Promise<readonly Match[]>,
): Promise<ClubVideo[]> => {
  const [own, feeds, matches] = await Promise.all([
    orElse(repo.fetchVideos(team.id), null),
    repo.fetchSourceFeeds ? orElse(repo.fetchSourceFeeds(), null) : null,
    leagueMatches,
  ]);
  const rivals = teamsOf(matches);
  const named = feeds?.items.filter(({ title }) => isAbout(title, team, rivals)) ?? [];
  return mergeVideos<ClubVideo>(own?.items ?? [], named);
};

/** All that is told about a club, read at once. */
export const gatherClub = async (
  repo: ClubMatchesRepo,
  team: OpenTeam,
  club: TeamRecord | null,
): Promise<ClubPieces> => {
  const leagueIds = club?.leagueIds ?? [];
  const readingMatches = Promise.all(
    leagueIds.map(id => orElse(repo.fetchFixtures(id), null)),
  ).then(fixtures => fixtures.flatMap(answer => answer?.matches ?? []));
  const [leagueMatches, tables, scorers, fpl, art, news, videos] = await Promise.all([
    readingMatches,
    Promise.all(leagueIds.map(id => orElse(repo.fetchStandings(id), null))),
    Promise.all(leagueIds.map(id => orElse(repo.fetchScorers(id), []))),
    leagueIds.includes(FPL_LEAGUE_ID) ? orElse(repo.fetchFplStats(), null) : null,
    orElse(repo.fetchTeamArt(team.id), null),
    orElse(repo.fetchNews(team.id), null),
    readVideos(repo, club ?? team, readingMatches),
  ]);
  const listed = tables.findIndex(table => standingsRowOf(table?.rows, team.id));
  return {
    matches: teamMatches([leagueMatches], team.id),
    leagueMatches,
    rows: listed < 0 ? null : { leagueId: leagueIds[listed]!, rows: tables[listed]!.rows },
    stats: new Map(seasonSums(scorers.flat()).map(season => [season.playerId, season])),
    fpl: fpl && Object.keys(fpl).length ? fpl : null,
    art,
    news: news?.items ?? [],
    videos,
  };
};

/**
 * First the club's record, so that its page can show its tabs; then everything else in one go. Scores stay
 * up to date: an alert of a goal leads to this page.
 */
export const useClubData = (repo: ClubMatchesRepo, team: OpenTeam): ClubData => {
  const record = useLoaded(() => repo.fetchTeam(team.id), [repo, team.id]);
  const club = record.value;
  const isThere = club !== undefined;
  const pieces = useLoaded(isThere && (() => gatherClub(repo, team, club)), [repo, team.id, club]);
  const told = pieces.value ?? NOTHING;
  const matches = useLiveScores(repo, told.matches);
  return {
    ...told,
    matches,
    status: isThere ? 'ready' : record.error === undefined ? 'loading' : 'error',
    club: club ?? null,
    isGathering: isThere && pieces.isLoading && !pieces.value,
  };
};

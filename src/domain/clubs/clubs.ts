import type { Choice, Match } from '../match/match';
import { fullTimeScore, isFinished, matchTime, scoreOutcome } from '../match/matchStates';
import { splitTeamMatches } from '../match/teamMatches';

export * from '../base/nameColor';
export * from '../match/teamMatches';
export * from './squads';

type TeamId = number | string;
/** W, L and D as the club sees them, home or away. */
const AWAY_RESULT: Readonly<Record<Choice, Choice>> = { W: 'L', L: 'W', D: 'D' };

/** A finished match as one club sees it. */
export interface TeamOutcome {
  result: Choice;
  gf: number;
  ga: number;
  home: boolean;
  opp: string;
  oppId: TeamId;
}

export const teamOutcome = (match: Match, teamId: TeamId): TeamOutcome | null => {
  const score = isFinished(match) ? fullTimeScore(match) : null;
  if (!score) return null;
  const home = match.homeTeam.id === teamId;
  const { id, name, short, shortName } = home ? match.awayTeam : match.homeTeam;
  const result = scoreOutcome(score);
  return {
    result: home ? result : AWAY_RESULT[result],
    gf: home ? score.h : score.a,
    ga: home ? score.a : score.h,
    home,
    opp: short || shortName || name,
    oppId: id,
  };
};

interface NewsItem {
  title?: string;
  link?: string;
  ts?: number | null;
}
interface VideoItem {
  id?: string;
  title?: string;
  ts?: number | null;
}

export type ClubFeedItem<M = Match, N = NewsItem, V = VideoItem> = { key: string; ts: number } & (
  | { type: 'result'; match: M; outcome: TeamOutcome }
  | { type: 'news'; item: N }
  | { type: 'video'; item: V }
);

/** A club's page feed: what comes next, and its latest results, news and videos in one list. */
export const clubFeed = <M extends Match, N extends NewsItem, V extends VideoItem>({
  teamId,
  matches,
  news,
  videos,
  now = Date.now(),
  max = 24,
  resultCount = 5,
}: {
  teamId: TeamId;
  matches: readonly M[];
  news?: readonly N[] | null;
  videos?: readonly V[] | null;
  now?: number;
  max?: number;
  resultCount?: number;
}): { next: M | null; soon: M[]; items: ClubFeedItem<M, N, V>[] } => {
  const { upcoming, results } = splitTeamMatches(matches, now);
  const items: ClubFeedItem<M, N, V>[] = [
    ...results.slice(0, resultCount).map(match => ({
      type: 'result' as const,
      key: `r${match.id}`,
      ts: matchTime(match) || 0,
      match,
      outcome: teamOutcome(match, teamId)!,
    })),
    ...(news ?? [])
      .filter(item => item.title && item.link)
      .map(item => ({ type: 'news' as const, key: `n${item.link}`, ts: item.ts || 0, item })),
    ...(videos ?? [])
      .filter(item => item.id && item.title)
      .map(item => ({ type: 'video' as const, key: `v${item.id}`, ts: item.ts || 0, item })),
  ];
  return {
    next: upcoming[0] ?? null,
    soon: upcoming.slice(1, 3),
    items: items.sort((a, b) => b.ts - a.ts).slice(0, max),
  };
};

const ORDINAL_ENDINGS = ['th', 'st', 'nd', 'rd'] as const;

export const ordinal = (n: number): string => {
  const isTeen = n % 100 >= 11 && n % 100 <= 13;
  return `${n}${(!isTeen && ORDINAL_ENDINGS[n % 10]) || 'th'}`;
};

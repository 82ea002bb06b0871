import { pageNow } from '../../core/page/pageClock';
import type { Match } from '../../domain/match/match';
import { isStale, statusNews } from '../../domain/match/matchStates';

/** Why there is nothing to tell of a match; `waiting` is for one that has yet to begin. */
export const whyEmpty = (match: Match, waiting: string): string => {
  if (isStale(match, pageNow())) {
    return '📣 The final result is not in yet. It appears here as soon as the data source has it.';
  }
  const news = statusNews(match);
  return news ? `📣 This match was ${news.toLowerCase()}.` : waiting;
};

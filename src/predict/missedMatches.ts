import { DAY_MS } from '../domain/base/time';
import type { Match } from '../domain/match/match';
import { isCalledOff, matchTime } from '../domain/match/matchStates';
import { teamShortName } from '../domain/match/teamShortName';
import type { UserRecord } from '../domain/people/user';

const NAMED = 4;

/**
 * Matches that kicked off within the last day without a choice by the person, the latest first. Nobody can miss
 * what began before they joined.
 */
export const missedMatches = (
  matches: readonly Match[],
  { predictions, joinedAt = 0 }: Pick<UserRecord, 'predictions' | 'joinedAt'>,
  now = Date.now(),
): Match[] =>
  matches
    .filter(match => {
      const kickOff = matchTime(match);
      const since = Math.max(now - DAY_MS, joinedAt);
      return kickOff < now && kickOff >= since && !isCalledOff(match);
    })
    .filter(match => !predictions?.[match.id]?.choice)
    .sort((a, b) => matchTime(b) - matchTime(a));

/** "Wolves v Palace · Bournemouth v Brentford · +4 more" */
export const missedNames = (missed: readonly Match[]): string => {
  const names = missed
    .slice(0, NAMED)
    .map(({ homeTeam, awayTeam }) => `${teamShortName(homeTeam)} v ${teamShortName(awayTeam)}`);
  const others = missed.length - NAMED;
  return [...names, ...(others > 0 ? [`+${others} more`] : [])].join(' · ');
};

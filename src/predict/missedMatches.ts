import type { Match } from '../domain/match';
import { matchTime } from '../domain/matchStates';
import { teamLabel } from '../domain/teamLabel';
import type { Predictions } from '../domain/user';

const DAY_MS = 86_400_000;
const NEVER_PLAYED: readonly string[] = ['POSTPONED', 'CANCELLED'];
const NAMED = 4;

/** What kicked off within the last day without any choice of the person, the latest first. */
export const missedMatches = (
  matches: readonly Match[],
  picks: Predictions | undefined,
  now = Date.now(),
): Match[] =>
  matches
    .filter(match => {
      const ago = now - matchTime(match);
      return ago > 0 && ago <= DAY_MS && !NEVER_PLAYED.includes(match.status);
    })
    .filter(match => !picks?.[match.id]?.choice)
    .sort((a, b) => matchTime(b) - matchTime(a));

/** "Wolves v Palace · Bournemouth v Brentford · +4 more" */
export const missedNames = (missed: readonly Match[]): string => {
  const names = missed
    .slice(0, NAMED)
    .map(({ homeTeam, awayTeam }) => `${teamLabel(homeTeam)} v ${teamLabel(awayTeam)}`);
  const others = missed.length - NAMED;
  return [...names, ...(others > 0 ? [`+${others} more`] : [])].join(' · ');
};

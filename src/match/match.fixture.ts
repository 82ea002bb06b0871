/*
 * Builds match data for tests: a running match that kicked off an hour before the call, and marks
 * read from short text lines.
 */
import type { Match, MatchMark } from '../domain/match/match';

export const arsenalChelsea = (changes: Partial<Match> = {}): Match => ({
  id: 7,
  leagueId: 2021,
  utcDate: new Date(Date.now() - 60 * 60_000).toISOString(),
  status: 'IN_PLAY',
  minute: 40,
  homeTeam: { id: 57, name: 'Arsenal FC', short: 'Arsenal' },
  awayTeam: { id: 61, name: 'Chelsea FC', short: 'Chelsea' },
  score: { fullTime: { home: 0, away: 0 } },
  ...changes,
});

/** "goal home 45+2 Bukayo Saka" as the server tells it. */
export const marksOf = (...lines: string[]): MatchMark[] =>
  lines.map(line => {
    // "goal home 45+2 Bukayo Saka" gives min 45, extra 2 and the whole rest as name. Without "+2"
    // the extra is undefined and left out below; a line of another shape throws here.
    const [, kind, side, min, extra, name] = /^(\w+) (\w+) (\d+)(?:\+(\d+))? (.+)$/.exec(line)!;
    return {
      kind: kind as MatchMark['kind'],
      side: side as MatchMark['side'],
      min: Number(min),
      ...(extra ? { extra: Number(extra) } : {}),
      name: name!,
    };
  });

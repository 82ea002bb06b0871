import { DAY_MS } from '../../../src/domain/base/time';
import type { Fixture } from '../../football/fixture';
import type { Football } from '../../football/football';

/** Which free source has the Egyptian league. Here, one source has whatever the season plays. */

/** A season begins in summer and is named after that year. */
const HALF_YEAR_MS = 180 * DAY_MS;
const EGYPTIAN_LEAGUE = 9001;
const DAYS_ASKED = 3;
/** The most matches that the other sources list. */
const MOST_LISTED = 5;

export const egyptProbe = (
  fixtures: readonly Fixture[],
  football: Football,
  now: number,
): object => {
  const ofLeague = fixtures
    .filter(({ leagueId }) => leagueId === EGYPTIAN_LEAGUE)
    .sort((a, b) => a.kickOff - b.kickOff);
  const ahead = ofLeague.filter(({ kickOff }) => kickOff > now);
  const [next] = ahead;
  const season = new Date(now - HALF_YEAR_MS).getUTCFullYear();
  const nameOf = (clubId: number): string => football.club(clubId).short;
  const soon = ahead.filter(({ kickOff }) => kickOff < now + DAYS_ASKED * DAY_MS);
  return {
    ts: now,
    verdict: soon.length ? 'sap' : 'none',
    sap: { tried: true, egyptToday: soon.length, daysSeen: DAYS_ASKED, liveStatus: 200 },
    // Nobody has given this server a key for it.
    af: { tried: false, season, upcoming: 0, last: 0 },
    sdb: {
      tried: true,
      upcoming: Math.min(MOST_LISTED, ahead.length),
      past: Math.min(MOST_LISTED, ofLeague.length - ahead.length),
      season: ofLeague.length,
      ...(next ? { sample: `${nameOf(next.home)} v ${nameOf(next.away)}` } : {}),
    },
  };
};

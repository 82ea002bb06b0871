import { DAY_MS } from '../../../src/domain/base/time';
import type { LiveFeedState } from '../../../src/domain/clubs/footballRecords';
import type { Fixture } from '../fixture';

/** Matches of a league that the live source lists besides the ones that we know. */
const STRANGERS: Readonly<Record<number, readonly string[]>> = {
  9005: ['Gibraltar v Andorra', 'Curaçao v Aruba'],
};
/** The live source does not carry this league. */
const UNCARRIED = [2146];

/** The live source lists a league's matches in this span of time, or the next one if there are none. */
const LISTED_BEFORE_MS = DAY_MS;
const LISTED_AHEAD_MS = 3 * DAY_MS;

/** How a league's live feed did in this minute. */
export const liveFeedOf = (
  leagueId: number,
  fixtures: readonly Fixture[],
  now: number,
): LiveFeedState => {
  if (UNCARRIED.includes(leagueId)) return { error: 'HTTP 400', ts: now, espn: 0, aligned: 0 };
  const ahead = fixtures
    .filter(fixture => fixture.leagueId === leagueId && fixture.kickOff > now - LISTED_BEFORE_MS)
    .map(({ kickOff }) => kickOff);
  const soon = ahead.filter(kickOff => kickOff < now + LISTED_AHEAD_MS).length;
  const aligned = soon || Math.min(1, ahead.length);
  const unmatched = STRANGERS[leagueId] ?? [];
  return { ts: now, espn: aligned + unmatched.length, aligned, unmatched: [...unmatched] };
};

/*
 * Turns a feed record into one message by checks that run from no record, through errors, to the
 * match counts; the first that fits wins.
 */
import type { LiveFeedState } from '../../domain/clubs/footballRecords';

/** How a league's live feed is doing, in a sentence for moderators. */
export const describeLiveFeed = (state: LiveFeedState | null): string => {
  if (!state) {
    return 'No live-feed record yet for this league. Either it has no live source connected, or no match was being watched yet.';
  }
  const { error, espn = 0, aligned = 0, unmatched } = state;
  // Has to come before the general error case, which would otherwise report an uncovered league as
  // a failure.
  if (error?.includes('HTTP 400')) {
    return 'This league has no live feed (ESPN does not carry it). The final score is filled in after the match.';
  }
  if (error) return `The live feed failed: ${error}`;
  // One aligned match is enough: espn 5 and aligned 3 give "3 of 5".
  if (espn > 0 && aligned > 0) return `Live feed OK: ${aligned} of ${espn} match(es) matched.`;
  if (espn > 0) {
    const names = (unmatched ?? []).join('; ');
    return `The live feed lists ${espn} match(es) but none matched ours by team names: ${names}. Please pass these names on to the maintainers.`;
  }
  return 'The live feed answered but lists no matches for this league. It probably does not cover it.';
};

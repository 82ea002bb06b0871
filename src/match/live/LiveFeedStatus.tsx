/*
 * Loads the state of one league's live feed and puts it in a single line, with its age when the
 * state has a time.
 */
import { pageNow } from '../../core/page/pageClock';
import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import { timeAgo } from '../../domain/match/matchTimes';
import { describeLiveFeed } from './describeLiveFeed';

interface Props {
  matches: Pick<Services['matches'], 'fetchLiveFeed'>;
  leagueId: number | string;
}

/** Tells moderators whether a league's live feed works. */
export function LiveFeedStatus({ matches, leagueId }: Props) {
  const { value: state } = useLoaded(() => matches.fetchLiveFeed(leagueId), [matches, leagueId]);
  // Undefined means no answer yet and draws nothing. Null is an answer too and goes on to be
  // described, which is why `ts` is read with care below.
  if (state === undefined) return null;
  return (
    <p class="muted small">
      🛠 {describeLiveFeed(state)}
      {state?.ts ? ` (${timeAgo(state.ts, pageNow())})` : ''}
    </p>
  );
}

import { LiveMinute } from '../../core/ui/LiveMinute';
import { steady } from '../../core/ui/steady';
import type { Match } from '../../domain/match/match';
import { isFinished } from '../../domain/match/matchStates';
import { kickOffText } from './kickOffText';

interface Props {
  match: Match;
  isLive: boolean;
}

function WhenPill({ match, isLive }: Props) {
  if (isLive) {
    return (
      <span class="pill live">
        LIVE <LiveMinute match={match} className="numbers" />
      </span>
    );
  }
  if (isFinished(match)) return <span class="pill">FT</span>;
  return (
    <time class="pill" dateTime={match.utcDate}>
      {kickOffText(match)}
    </time>
  );
}

/** Which competition, and when. */
export const CardTop = steady(function CardTop({ match, isLive }: Props) {
  const { competition, matchday } = match;
  return (
    <header class="mcard-top">
      <span class="kicker">
        {competition?.name}
        {matchday ? <span> · MD {matchday}</span> : null}
      </span>
      <WhenPill match={match} isLive={isLive} />
    </header>
  );
});

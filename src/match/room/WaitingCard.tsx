import { useNow } from '../../core/page/useNow';
import { BigCountdown } from '../../core/ui/BigCountdown';
import type { Match } from '../../domain/match/match';
import { isCalledOff } from '../../domain/match/matchStates';
import { formatCountdown } from '../../domain/rooms/roomWindow';
import styles from './WaitingCard.module.css';

interface Props {
  match: Match;
  opensAt: number;
}

/** Takes the room's place until it opens, or because it never will. */
export function WaitingCard({ match, opensAt }: Props) {
  return (
    <section class={`card ${styles.card}`}>
      {isCalledOff(match) ? <p>{whyClosed(match)}</p> : <Countdown to={opensAt} />}
    </section>
  );
}

const whyClosed = ({ status }: Match): string =>
  status === 'POSTPONED'
    ? 'This match was postponed, so its room opens before the new kick-off.'
    : 'This match was cancelled, so its room stays closed.';

function Countdown({ to }: { to: number }) {
  return (
    <>
      <span class="notice-icon" aria-hidden="true">
        ⏳
      </span>
      <h2>The room opens in {formatCountdown(to - useNow())}</h2>
      <BigCountdown to={to} label="" />
      <p class="muted">The chat opens 30 minutes before kick-off.</p>
    </>
  );
}

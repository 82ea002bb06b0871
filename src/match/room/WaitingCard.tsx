import { useNow } from '../../core/page/useNow';
import { BigCountdown } from '../../core/ui/BigCountdown';
import { formatCountdown } from '../../domain/rooms/roomWindow';
import styles from './WaitingCard.module.css';

/** Stands in the room's place until it opens. */
export function WaitingCard({ opensAt }: { opensAt: number }) {
  const left = opensAt - useNow();
  return (
    <section class={`card ${styles.card}`}>
      <span class="notice-icon" aria-hidden="true">
        ⏳
      </span>
      <h2>The room opens in {formatCountdown(left)}</h2>
      <BigCountdown to={opensAt} label="" />
      <p class="muted">The chat opens 30 minutes before kick-off.</p>
    </section>
  );
}

import { BigCountdown } from '../../core/ui/BigCountdown';
import { useNow } from '../../core/useNow';
import { formatCountdown } from '../../domain/roomWindow';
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

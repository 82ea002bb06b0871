/*
 * Shows the items as a strip of buttons, of which one at most is open. The only state is the key
 * of the open entry, and each button compares its own key with it.
 */
import { useState } from 'preact/hooks';
import { PlayerPhoto } from '../../core/ui/PlayerPhoto';
import { minuteBeside, type TimelineItem } from '../timeline';
import styles from './CommentaryStrip.module.css';
import type { PhotoOf } from './photoOf';

interface Props {
  items: readonly TimelineItem[];
  photoOf: PhotoOf;
}

/** The timeline in the little space beside a chat: two lines an entry, and the whole text at a touch. */
export function CommentaryStrip({ items, photoOf }: Props) {
  // A key and not a position, so the same entry stays open when a newer one comes in front of it.
  const [open, setOpen] = useState<string | null>(null);
  return (
    <ol class={styles.strip} aria-label="Commentary">
      {items.map(item => {
        const { key, icon, title, text, who, score } = item;
        // Touching the open entry sets null and closes it; touching another replaces the key,
        // which closes the former one.
        const isOpen = key === open;
        return (
          <li key={key} data-side={item.scoringSide ?? item.side}>
            <button
              type="button"
              aria-expanded={isOpen}
              onClick={() => setOpen(isOpen ? null : key)}
            >
              {who ? <PlayerPhoto src={photoOf(item)} name={who} size={32} /> : <i>{icon}</i>}
              <b>
                <span class="numbers">{minuteBeside(item)}</span> {who && `${icon} `}
                {title} {score}
              </b>
              <span class={styles.text}>{text}</span>
            </button>
          </li>
        );
      })}
    </ol>
  );
}

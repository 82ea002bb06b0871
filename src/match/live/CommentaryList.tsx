/*
 * Writes the timeline items out as a list, in the order they are given, and keeps no state of its
 * own. An entry that can be replayed gets a button, which hands the whole item back through
 * `onReplay`.
 */
import { PlayerPhoto } from '../../core/ui/PlayerPhoto';
import { isReplayable, minuteBeside, type TimelineItem } from '../timeline';
import styles from './CommentaryList.module.css';
import type { PhotoOf } from './photoOf';

interface Props {
  items: readonly TimelineItem[];
  photoOf: PhotoOf;
  onReplay(item: TimelineItem): void;
}

/** The timeline in words, the newest entry first. */
export function CommentaryList({ items, photoOf, onReplay }: Props) {
  return (
    <ol class={styles.list} aria-label="Commentary">
      {items.map(item => {
        // With a player named, the picture takes the icon's place and the icon moves into the
        // heading. The row is marked with the scoring side where there is one, otherwise with the
        // entry's own.
        const { key, icon, title, text, who, score } = item;
        const minute = minuteBeside(item);
        return (
          <li key={key} data-side={item.scoringSide ?? item.side}>
            {who ? <PlayerPhoto src={photoOf(item)} name={who} size={38} /> : <i>{icon}</i>}
            <b>
              <span class="numbers">{minute}</span> {who && `${icon} `}
              {title} {score}
            </b>
            <p>{text}</p>
            {isReplayable(item) && (
              <button
                type="button"
                class="link-btn"
                aria-label={`Replay ${title} ${minute}`}
                onClick={() => onReplay(item)}
              >
                ▶ Replay
              </button>
            )}
          </li>
        );
      })}
    </ol>
  );
}

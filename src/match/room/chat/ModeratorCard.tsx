import { Choice } from '../../../core/ui/Choice';
import { useRest } from '../../../core/ui/useRest';
import {
  hiddenByUser,
  isMutedNow,
  MUTE_DURATIONS,
  type RoomControl,
  type RoomMute,
  SLOW_MODES,
} from '../../../domain/rooms/roomWindow';
import styles from './ModeratorCard.module.css';

interface Props {
  control: RoomControl;
  chat: unknown;
  mutes: Readonly<Record<string, RoomMute>>;
  now: number;
  onControl(patch: RoomControl): void;
  onMute(user: string, ms: number): void;
  onUnmute(user: string): void;
}

const [[SHORT_MUTE_MS]] = MUTE_DURATIONS;

/** The room's own tools. They fold away, since most of the time nobody needs them. */
export function ModeratorCard(props: Props) {
  const { control, chat, mutes, now, onControl, onMute, onUnmute } = props;
  const flagged = hiddenByUser(chat, mutes, now);
  const muted = Object.keys(mutes).filter(user => isMutedNow(mutes[user], now));
  // Each press, and each report from somebody else, may bring other names under the thumb.
  const rows = [control.closed, ...flagged.map(({ user }) => user), '', ...muted].join();
  const tools = useRest<HTMLDivElement>(rows);
  return (
    <details class={styles.card} aria-label="Moderator controls">
      <summary>
        🛡️ Moderator
        {flagged.length > 0 && <b title="To look at">{flagged.length}</b>}
      </summary>
      <div class={styles.tools} ref={tools}>
        <button
          type="button"
          class="btn wide"
          onClick={() => onControl({ closed: !control.closed })}
        >
          {control.closed ? 'Reopen the room' : 'Close the room'}
        </button>
        <div class={styles.row}>
          Slow mode
          <Choice
            label="Slow mode"
            options={SLOW_MODES}
            value={control.slow ?? 0}
            onChoose={slow => onControl({ slow })}
          />
        </div>
        {flagged.map(({ user, hidden }) => (
          <div key={user} class={styles.row}>
            <span>
              ⚠️ <bdi>{user}</bdi> ({hidden} hidden){' '}
            </span>
            <button type="button" class="btn small" onClick={() => onMute(user, SHORT_MUTE_MS)}>
              <span aria-hidden="true">Mute 1 h</span>
              <span class="visually-hidden">Mute {user} for 1 hour</span>
            </button>
          </div>
        ))}
        {muted.map(user => (
          <div key={user} class={styles.row}>
            <span>
              🔇 <bdi>{user}</bdi>{' '}
            </span>
            <button
              type="button"
              class="btn small"
              aria-label={`Unmute ${user}`}
              onClick={() => onUnmute(user)}
            >
              Unmute
            </button>
          </div>
        ))}
      </div>
    </details>
  );
}

import { useState } from 'preact/hooks';
import { roomTickerOn, setRoomTicker } from '../../../core/device/deviceSwitches';
import { CommentaryCard } from '../../live/CommentaryCard';
import type { LiveMatchProps } from '../../live/liveMatchProps';
import styles from './Ticker.module.css';

interface Props extends Pick<LiveMatchProps, 'match' | 'timeline' | 'detail'> {
  onLive(): void;
}

/** The latest from the pitch, for whoever talks and would miss it. */
export function Ticker({ onLive, ...told }: Props) {
  const [isOn, setOn] = useState(() => roomTickerOn());
  const toggle = (): void => {
    setRoomTicker(!isOn);
    setOn(!isOn);
  };
  return (
    <>
      <button type="button" class={styles.toggle} aria-pressed={isOn} onClick={toggle}>
        📣 Live commentary with the chat: {isOn ? 'On' : 'Off'}
      </button>
      {isOn && (
        <aside class={styles.ticker} aria-label="Live commentary beside the chat">
          <CommentaryCard {...told} compact />
          <button type="button" class="link-btn" onClick={onLive}>
            Open the full live view →
          </button>
        </aside>
      )}
    </>
  );
}

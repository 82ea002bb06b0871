/*
 * Draws the play button, slider, slow-motion switch and time of a replay. It keeps no state: what
 * it shows comes from control and the duration, and what the user does goes back to control, which
 * holds the time in milliseconds.
 */
import styles from './ReplayPlayer.module.css';
import type { ReplayControl } from './useReplayClock';

interface Props {
  control: ReplayControl;
  duration: number;
}

/** A slider is expensive to lay out: while the scene plays, its thumb moves in steps of two pixels or so. */
const THUMB_STEP_MS = 50;

export function ReplayControls({ control, duration }: Props) {
  const { time, playing, slow } = control;
  // At the end the play button restarts from 0; from an earlier pause it goes on at the current
  // time.
  const ended = time >= duration;
  // While playing, 1234 ms shows as 1200, and stays there until 1250, so value and style don't
  // change with every frame. Paused, the moment is shown to the nearest millisecond.
  const shown = playing ? time - (time % THUMB_STEP_MS) : Math.round(time);
  const start = ended ? 'Play again' : 'Play';
  return (
    <div class={styles.controls}>
      <button
        type="button"
        class={`icon-btn ${playing ? styles.pause : ''}`}
        aria-label={playing ? 'Pause' : start}
        onClick={() => (playing ? control.pause() : control.play(ended ? 0 : time))}
      >
        {playing ? '⏸' : '▶'}
      </button>
      <input
        type="range"
        class="slider"
        aria-label="Replay position"
        min="0"
        max={Math.round(duration)}
        step="10"
        value={shown}
        style={{ '--part': `${(100 * shown) / duration}%` }}
        onInput={event => control.show(Number(event.currentTarget.value))}
      />
      <button
        type="button"
        class={`icon-btn ${styles.slow}`}
        aria-label="Slow motion"
        aria-pressed={slow}
        onClick={() => control.setSlow(!slow)}
      >
        🐢
      </button>
      <span class={styles.time}>{(time / 1000).toFixed(1)}s</span>
    </div>
  );
}

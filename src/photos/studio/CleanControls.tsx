/*
 * Draws the buttons and knobs of the background removal step. It holds no state: the brush, the
 * strength and the number of undo steps come from `cleaning`, and presses go back to it or to the
 * callbacks of the owner. While a job runs, the buttons that change, leave or save the picture are
 * disabled; the brush choice, the knobs and "Before" still respond.
 */
import { Knob } from '../../core/ui/Knob';
import type { BrushMode } from './brush';
import styles from './PhotoStudio.module.css';
import type { Cleaning } from './useCleaning';

/**
 * The buttons appear in this order. The mode is also the `key` of its button, so a mode may occur
 * only once.
 */
const BRUSHES: readonly (readonly [BrushMode, string])[] = [
  ['erase', 'Erase brush'],
  ['restore', 'Restore brush'],
];

interface Props {
  cleaning: Cleaning;
  isBusy: boolean;
  /** Shows the picture as it was for as long as the button is held. */
  onBefore(isHeld: boolean): void;
  /**
   * "Start over" calls this and not `cleaning.startOver`, so the owner has to do the reset.
   */
  onStartOver(): void;
  onBack(): void;
  onSave(): void;
}

export function CleanControls(props: Props) {
  // `onBefore(false)` can come several times for one press, for example on pointer up, then leave,
  // then blur, and a held key can repeat `onBefore(true)`. The owner must accept repeats.
  const { cleaning, isBusy, onBefore, onStartOver, onBack, onSave } = props;
  // `steps` is a count, and 0 disables "Undo". `setBrush` replaces the whole brush, so each
  // control spreads the old one first: size 30 on an erase brush of 18 gives mode 'erase' with
  // size 30.
  const { brush, setBrush, strength, steps } = cleaning;
  return (
    <>
      <div class={styles.row}>
        <button type="button" class="btn small" disabled={isBusy || !steps} onClick={cleaning.undo}>
          Undo
        </button>
        <button type="button" class="btn small" disabled={isBusy} onClick={onStartOver}>
          Start over
        </button>
        <button
          type="button"
          class="btn small"
          onPointerDown={() => onBefore(true)}
          onPointerUp={() => onBefore(false)}
          onPointerLeave={() => onBefore(false)}
          onPointerCancel={() => onBefore(false)}
          onKeyDown={({ key }) => (key === ' ' || key === 'Enter') && onBefore(true)}
          onKeyUp={() => onBefore(false)}
          onBlur={() => onBefore(false)}
        >
          Before
        </button>
      </div>
      <div class="segments">
        {BRUSHES.map(([mode, text]) => (
          <button
            key={mode}
            type="button"
            class="seg-btn"
            aria-pressed={brush.mode === mode}
            onClick={() => setBrush({ ...brush, mode })}
          >
            {text}
          </button>
        ))}
      </div>
      <Knob
        text="Brush size"
        min={4}
        max={60}
        step={1}
        value={brush.size}
        onChange={size => setBrush({ ...brush, size })}
      >
        {brush.size}
      </Knob>
      <Knob
        text="Strength"
        label="Background strength"
        min={10}
        max={140}
        step={1}
        value={strength}
        onChange={cleaning.setStrength}
      >
        {strength}
      </Knob>
      <div class={styles.row}>
        <button type="button" class="btn" disabled={isBusy} onClick={cleaning.removeBackground}>
          Remove background
        </button>
        <button type="button" class="btn" disabled={isBusy} onClick={cleaning.removeWithModel}>
          AI remove background
        </button>
      </div>
      <div class={styles.row}>
        <button type="button" class="btn" disabled={isBusy} onClick={onBack}>
          Back to crop
        </button>
        <button type="button" class="btn primary" disabled={isBusy} onClick={onSave}>
          Save for everybody
        </button>
      </div>
    </>
  );
}

/*
 * Lets the user place a picture in the frame with knobs and buttons. The crop belongs to the
 * parent: each control passes a complete new crop to `onChange`, and the display follows once the
 * parent hands it back. Only the last button, whose label and effect the parent supplies, is
 * blocked by `isBusy`.
 */
import { Knob } from '../../core/ui/Knob';
import { type Crop, WHOLE, ZOOM } from './crop';
import styles from './PhotoStudio.module.css';

interface Props {
  crop: Crop;
  onChange(crop: Crop): void;
  action: string;
  isBusy: boolean;
  onAction(): void;
}

/**
 * The same limits to which `cropGeometry` clamps an offset. One step of 0.01 changes the number
 * shown by 1.
 */
const OFFSET = { min: -1, max: 1, step: 0.01 };

export function CropControls({ crop, onChange, action, isBusy, onAction }: Props) {
  // Starts from the crop of this render, so one call must carry everything that changes together.
  const set = (change: Partial<Crop>): void => onChange({ ...crop, ...change });
  // Rounding hides floating-point remainders: 0.29 * 100 is slightly below 29, but shows as 29.
  const percent = (part: number): number => Math.round(part * 100);
  return (
    <>
      <Knob text="Zoom" {...ZOOM} value={crop.zoom} onChange={zoom => set({ zoom })}>
        {crop.zoom.toFixed(2)}
      </Knob>
      <Knob
        text="Left / right"
        label="Move left or right"
        {...OFFSET}
        value={crop.offX}
        onChange={offX => set({ offX })}
      >
        {percent(crop.offX)}
      </Knob>
      <Knob
        text="Up / down"
        label="Move up or down"
        {...OFFSET}
        value={crop.offY}
        onChange={offY => set({ offY })}
      >
        {percent(crop.offY)}
      </Knob>
      <div class={styles.row}>
        <button
          type="button"
          class="btn"
          onClick={() => set({ quarterTurns: (crop.quarterTurns + 1) % 4 })}
        >
          Rotate
        </button>
        <button
          type="button"
          class="btn"
          aria-pressed={crop.isMirrored}
          onClick={() => set({ isMirrored: !crop.isMirrored })}
        >
          Flip
        </button>
        <button type="button" class="btn" onClick={() => onChange(WHOLE)}>
          Reset
        </button>
      </div>
      <p class="small muted">Zoom out below 1 to keep the whole picture with empty margins.</p>
      <button type="button" class="btn primary wide" disabled={isBusy} onClick={onAction}>
        {action}
      </button>
    </>
  );
}

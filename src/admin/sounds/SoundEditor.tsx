import { useEffect, useMemo, useRef } from 'preact/hooks';
import { Knob } from '../../core/ui/Knob';
import { useBackCloses } from '../../core/ui/useBackCloses';
import { useUnsaved } from '../../core/ui/useUnsaved';
import { SOUND_MAX_SECONDS, SOUND_SAMPLE_RATE } from '../../domain/app/soundMeta';
import { clamp } from '../../domain/base/clamp';
import { Dock } from '../ui/Dock';
import type { Answer } from '../ui/useAnswer';
import { CUT_STEP, cutLength, moveEnd, moveStart } from './cut';
import styles from './SoundEditor.module.css';
import { useCloseUp } from './useCloseUp';
import { type Editing, type SoundEditing, secondsOf } from './useSoundEditor';
import { WAVE_BOX, wavePath } from './wave';

interface Props {
  editing: Editing;
  editor: SoundEditing;
  answer: Answer | null;
}

const SHORTEST_RANGE = 0.1;

const inSeconds = (seconds: number): string => `${seconds.toFixed(1)}s`;

/** The whole recording, with a slider at each end of the part that is kept. */
function Wave({ editing, editor }: Omit<Props, 'answer'>) {
  const { sound, cut, volume } = editing;
  const { playing, edit } = editor;
  const length = secondsOf(sound);
  const { view, grip, onMove } = useCloseUp(length);
  const path = useMemo(
    () => wavePath(sound.mono.subarray(view.start * sound.rate, view.end * sound.rate)),
    [sound, view.start, view.end],
  );
  const wave = (
    <svg
      viewBox={`0 0 ${WAVE_BOX.width} ${WAVE_BOX.height}`}
      preserveAspectRatio="none"
      aria-hidden="true"
    >
      <path d={path} />
    </svg>
  );
  const range = {
    min: view.start,
    max: Math.max(view.start + SHORTEST_RANGE, view.end),
    step: CUT_STEP,
    ...grip,
  };
  const placeOf = (moment: number): string =>
    `${clamp((moment - view.start) / (view.end - view.start), 0, 1) * 100}%`;
  const isSeen = (moment: number): boolean => moment >= view.start && moment <= view.end;
  const ends = {
    '--from': placeOf(cut.start),
    '--to': placeOf(cut.end),
    '--volume': volume,
  };
  return (
    <div class={styles.wave} style={ends}>
      <div class={styles.whole}>{wave}</div>
      <div class={styles.kept}>{wave}</div>
      {playing && (
        <i
          key={playing}
          class={styles.playhead}
          style={{ animationDuration: `${playing.length / SOUND_SAMPLE_RATE}s` }}
        />
      )}
      <label class={styles.start}>
        <span class="numbers">Start ({inSeconds(cut.start)})</span>
        <input
          type="range"
          {...range}
          hidden={!isSeen(cut.start)}
          value={cut.start}
          onInput={event => {
            onMove(event);
            const start = event.currentTarget.valueAsNumber;
            edit({ ...editing, cut: moveStart(cut, start, length) });
          }}
        />
      </label>
      <label class={styles.end}>
        <span class="numbers">End ({inSeconds(cut.end)})</span>
        <input
          type="range"
          {...range}
          hidden={!isSeen(cut.end)}
          value={cut.end}
          onInput={event => {
            onMove(event);
            edit({ ...editing, cut: moveEnd(cut, event.currentTarget.valueAsNumber) });
          }}
        />
      </label>
    </div>
  );
}

export function SoundEditor({ editing, editor, answer }: Props) {
  const { sound, cut, volume } = editing;
  const whole = useRef<HTMLFieldSetElement>(null);
  const { unlessLost, onLink, question } = useUnsaved(editor.isCut, editor.cancel);
  useBackCloses(() => unlessLost(editor.cancel), { onLink });
  // It opens below the button that was tapped.
  useEffect(() => whole.current!.scrollIntoView?.({ block: 'nearest' }), [sound]);
  return (
    <fieldset ref={whole} class={styles.editor} aria-label="Sound editor">
      <Wave {...{ editing, editor }} />
      <Knob
        text="Volume"
        min={0.1}
        max={1}
        step={0.05}
        value={volume}
        onChange={louder => editor.edit({ ...editing, volume: louder })}
      >
        {Math.round(volume * 100)}%
      </Knob>
      <p class="small muted numbers">
        Clip length {inSeconds(cutLength(cut))} (longest {SOUND_MAX_SECONDS}s). The whole file is{' '}
        {inSeconds(secondsOf(sound))}.
      </p>
      <Dock answer={answer}>
        <button type="button" class="btn" onClick={editor.cancel}>
          Cancel
        </button>
        <button type="button" class="btn" onClick={editor.listen}>
          Listen
        </button>
        <button type="button" class="btn primary" disabled={editor.isBusy} onClick={editor.save}>
          Save for everybody
        </button>
      </Dock>
      {question}
    </fieldset>
  );
}

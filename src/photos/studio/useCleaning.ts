/*
 * Keeps the state of the background removal step and offers its actions to the controls. `begin`
 * wraps a canvas in a cleaner, which holds the pixels and the undo history, and `leave` drops it.
 * Edits made by hand go through `change`, which ignores them without a cleaner or during a job;
 * the automatic cut and the model run as jobs. The cleaner changes outside the component's state,
 * so its step count is copied into state after an edit.
 */
import { useRef, useState } from 'preact/hooks';
import type { CutResult } from '../../effects/pictures/backdrop';
import { cutBackground, foundNothing, tookTooMuch } from '../cutout/autoCutout';
import {
  applyAlphaMask,
  type BackgroundClass,
  removeBorderBackground,
  START_TOLERANCE,
} from '../cutout/borderCut';
import type { CutoutMask } from '../cutout/cutoutModel';
import { type Brush, type Cleaner, createCleaner } from './cleaner';
import type { Point } from './crop';
import type { Job } from './useJob';

const percent = ({ share }: CutResult): string => `${Math.round(share * 100)}%`;

const fillNews = (cut: CutResult): string => {
  if (foundNothing(cut.share)) {
    return 'Nothing to remove at this strength. Raise it, or use the Erase brush.';
  }
  if (tookTooMuch(cut.share)) {
    return 'That removed almost everything. Lower the strength or undo.';
  }
  return `Removed ${percent(cut)} of the picture.`;
};

const modelNews = (cut: CutResult): string => {
  if (foundNothing(cut.share)) return 'The AI found nothing to remove. Try the brush.';
  if (tookTooMuch(cut.share)) {
    return 'The AI removed almost everything. Undo and use the brush.';
  }
  return `AI removed ${percent(cut)} of the picture. Fix the edges with the brush if needed.`;
};

const NO_MODEL =
  'The AI cut-out could not run here (it needs internet and a recent browser). Use Remove background and the brush instead.';

interface Options {
  ai: CutoutMask;
  /** The background that was cut away before the studio opened, which begins with the same cut. */
  firstCut?: BackgroundClass | null;
  job: Job;
}

/** The step in which the background goes. Nothing changes the picture while a job runs. */
export const useCleaning = ({ ai, firstCut, job }: Options) => {
  const [cleaner, setCleaner] = useState<Cleaner | null>(null);
  const [brush, setBrush] = useState<Brush>({ mode: 'erase', size: 18 });
  // Used as the tolerance of the border cut only; the model does not get it.
  const [strength, setStrength] = useState(START_TOLERANCE);
  const [steps, setSteps] = useState(0);
  const [isUnsaved, setUnsaved] = useState(false);
  /** Where the current stroke has got to. */
  const brushAt = useRef<Point | null>(null);

  // Without this copy the component would not render again after an edit. Undoing back to zero
  // steps also clears the unsaved mark.
  const note = (changed: Cleaner): void => {
    setSteps(changed.steps());
    setUnsaved(changed.steps() > 0);
  };
  const change = (act: (cleaner: Cleaner) => void): void => {
    if (!cleaner || job.isBusy) return;
    act(cleaner);
    note(cleaner);
  };

  // Takes the cleaner as a parameter because the state set in `begin` is not yet visible to this
  // closure. It leaves `isUnsaved` alone, so the automatic cut does not count as somebody's work.
  const cutFirst = async (started: Cleaner, background: BackgroundClass): Promise<void> => {
    job.say('Removing the background…');
    // A failed cut becomes null: the picture stays as it was and the status line is cleared.
    const cut = await cutBackground(started.read(), background, { ai }).catch(() => null);
    if (cut) started.replace(cut);
    setSteps(started.steps());
    job.say(cut ? 'Background removed automatically. Fix the edges with the brush.' : '');
  };

  return {
    isOn: cleaner !== null,
    brush,
    setBrush,
    strength,
    setStrength,
    steps,
    /** Whether somebody's work would be lost now. */
    isUnsaved,
    noteSaved: () => setUnsaved(false),

    begin(canvas: HTMLCanvasElement): void {
      // The cleaner reads the canvas at once as the picture to restore, so the crop must be drawn
      // before `begin`.
      const started = createCleaner(canvas);
      setCleaner(started);
      setSteps(0);
      job.say('');
      if (firstCut) void job.run(() => cutFirst(started, firstCut));
    },
    leave(): void {
      setCleaner(null);
      setSteps(0);
      setUnsaved(false);
      job.say('');
    },

    /** Strokes come as points: the first starts a step, null ends it. */
    strokeTo: (point: Point | null): void => {
      // Handled outside `change`, so that a stroke also ends while a job is running. Otherwise the
      // next one would continue from the old point.
      if (!point) {
        brushAt.current = null;
        return;
      }
      change(current => {
        // Only the first point saves a step, so one undo takes back the whole stroke. That point
        // is painted from itself to itself, which gives a single dab.
        if (!brushAt.current) current.remember();
        current.paint(brushAt.current ?? point, point, brush);
        brushAt.current = point;
      });
    },
    undo: () =>
      change(current => {
        current.undo();
        job.say('');
      }),
    startOver: () =>
      change(current => {
        current.startOver();
        job.say('');
      }),

    removeBackground: () =>
      change(current => {
        const pixels = current.read();
        const { data, width, height } = pixels;
        const cut = removeBorderBackground(data, width, height, { tolerance: strength });
        // `replace` saves the canvas as an undo step before it writes. `pixels` is a separate
        // copy, so the canvas still holds the old picture here.
        current.replace(pixels);
        job.say(fillNews(cut));
      }),

    // Does not use `change`, which would copy the step count before the mask has arrived. It calls
    // `note` itself after the wait.
    removeWithModel: (): Promise<void> =>
      job.run(async () => {
        if (!cleaner) return;
        job.say('Starting…');
        const pixels = cleaner.read();
        const { data, width, height } = pixels;
        try {
          const mask = await ai(data, width, height, { onStatus: job.say });
          const cut = applyAlphaMask(data, mask, width, height);
          cleaner.replace(pixels);
          note(cleaner);
          job.say(modelNews(cut));
        } catch {
          // If the model or the mask fails, `replace` has not run, so the picture and the undo
          // steps are unchanged.
          job.say(NO_MODEL, true);
        }
      }),
  };
};

export type Cleaning = ReturnType<typeof useCleaning>;

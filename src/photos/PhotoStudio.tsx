/*
 * Crops a picture and, unless it is a logo or plain, lets its background be cleaned before it is
 * saved. `PhotoStudio` loads a working copy and guards against losing work; `Workbench` does the
 * editing and reports upwards whether anything is unsaved. One canvas serves both steps: cropping
 * redraws it from the source, while cleaning works on what it holds. Saving encodes that same
 * canvas, so what is stored is what is shown. Cleaning and saving share one job, and with it the
 * busy state and the status line.
 */
import { useEffect, useLayoutEffect, useMemo, useRef, useState } from 'preact/hooks';
import { whyNotSaved } from '../core/session/whyNotSaved';
import { Dialog } from '../core/ui/Dialog';
import { Failure } from '../core/ui/Failure';
import { Portal } from '../core/ui/Portal';
import { useUnsaved } from '../core/ui/useUnsaved';
import { release } from './canvas';
import type { BackgroundClass } from './cutout/borderCut';
import { aiCutoutMask, type CutoutMask } from './cutout/cutoutModel';
import { STAR_CHARS } from './imageFile';
import { BrushLayer } from './studio/BrushLayer';
import { CleanControls } from './studio/CleanControls';
import { CropControls } from './studio/CropControls';
import { type Frame, isMoved, moveCrop, STUDIO_FRAME, WHOLE } from './studio/crop';
import { drawCrop } from './studio/drawCrop';
import { orientImage } from './studio/orientImage';
import styles from './studio/PhotoStudio.module.css';
import { useCleaning } from './studio/useCleaning';
import { useCropGestures } from './studio/useCropGestures';
import { useJob } from './studio/useJob';
import { useWorkingCopy } from './studio/useWorkingCopy';
import { webpWithin } from './webp';

/** The longest data URL that is handed to `onSave`. */
export const STUDIO_MAX_CHARS = STAR_CHARS;
/**
 * In falling order, from best looking to smallest. If `webpWithin` returns nothing for them,
 * `save` reports the picture as too big.
 */
const QUALITIES = [0.9, 0.8, 0.7, 0.55, 0.4];

const STARTING_OVER = { title: 'Start over?', yes: 'Start over' };

interface Props {
  file: Blob;
  /** Receives the finished picture as a data URL. If it throws, the message is shown. */
  onSave(dataUrl: string): unknown;
  onCancel(): void;
  /**
   * Makes the mask for cleaning; `Workbench` falls back to `aiCutoutMask` when it is left out.
   */
  ai?: CutoutMask;
  /** The size of the finished picture. */
  frame?: Frame;
  /** Only crops, and gives a PNG. */
  logo?: boolean;
  /** Only crops. */
  plain?: boolean;
  /** The background that was already cut away automatically: the studio begins with the same cut. */
  firstCut?: BackgroundClass | null;
}

/**
 * `frame` is required here because `PhotoStudio` has already filled in its default, and `picture`
 * is present because the workbench is only rendered once loading is done.
 */
interface WorkbenchProps extends Omit<Props, 'file' | 'onCancel'> {
  picture: HTMLCanvasElement;
  frame: Frame;
  /** Whether leaving now would lose work. */
  onWork(hasWork: boolean): void;
  /** Does it at once if nothing would be lost, and otherwise asks first. */
  onLosing(act: () => void, question?: typeof STARTING_OVER): void;
}

function Workbench({
  picture,
  frame,
  onSave,
  ai = aiCutoutMask,
  logo,
  plain,
  firstCut,
  onWork,
  onLosing,
}: WorkbenchProps) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const [crop, setCrop] = useState(WHOLE);
  // The crop as of the last successful save. Unsaved work is measured against it, not against the
  // untouched picture.
  const [savedCrop, noteCrop] = useState(WHOLE);
  // A data URL of the crop as it was before cleaning, laid over the canvas so the two can be
  // compared.
  const [before, setBefore] = useState('');
  const [isBeforeShown, showBefore] = useState(false);
  const job = useJob();
  const cleaning = useCleaning({ ai, firstCut, job });
  const panel = useRef<HTMLDivElement>(null);
  const { quarterTurns, isMirrored } = crop;

  // Only redrawn when the picture is turned, not at each step of a slider.
  const turned = useMemo(
    () => (quarterTurns || isMirrored ? orientImage(picture, quarterTurns, isMirrored) : picture),
    [picture, quarterTurns, isMirrored],
  );
  // Frees a turned copy when it is replaced or the workbench goes away. Going from no turn to one
  // quarter frees nothing, since `turned` was then `picture` itself, which belongs to the parent;
  // going from one quarter to two frees the first copy.
  useEffect(() => () => void (turned !== picture && release(turned)), [turned, picture]);

  // Skipped while cleaning, because a redraw would wipe the cut from the canvas. `cleaning.isOn`
  // is a dependency so that leaving the cleaning step draws the crop again. As a layout effect it
  // runs before the browser paints, so no stale canvas shows.
  useLayoutEffect(() => {
    if (!cleaning.isOn) drawCrop(canvas.current!, turned, crop);
  }, [cleaning.isOn, turned, crop]);
  // The button that led here is gone, so the keyboard goes on with the new controls.
  useEffect(() => panel.current?.focus({ preventScroll: true }), [cleaning.isOn]);
  const hasWork = cleaning.isUnsaved || isMoved(crop, savedCrop);
  // Passes the flag up before the next paint, so that closing the dialog is judged by the current
  // state.
  useLayoutEffect(() => onWork(hasWork), [hasWork]);
  /** The crop stays as it is. */
  const unlessPainted: typeof onLosing = (act, question) =>
    cleaning.isUnsaved ? onLosing(act, question) : act();

  // Builds on the latest crop, not the one from the last render, so several moves between two
  // renders add up instead of overwriting each other.
  const gestures = useCropGestures(frame, grip =>
    setCrop(current => moveCrop(current, turned, frame, grip)),
  );

  const save = (
    encode: (canvas: HTMLCanvasElement) => Promise<string | null>,
    meanwhile = '',
  ): Promise<void> =>
    job.run(async () => {
      // Without a text for the meantime this is empty and removes the message of an earlier
      // attempt.
      job.say(meanwhile);
      try {
        const text = await encode(canvas.current!);
        // Thrown inside the try, so a picture that cannot be made small enough ends in the same
        // message as a store that fails.
        if (!text) {
          throw new Error('The picture is still too big to store. Zoom out or crop tighter.');
        }
        await onSave(text);
        // Only reached when `onSave` went through; after a failure the work still counts as
        // unsaved and leaving still asks.
        cleaning.noteSaved();
        // This is the crop from when the save began. If it was moved meanwhile, the newer crop
        // still counts as unsaved.
        noteCrop(crop);
        job.say('');
      } catch (error) {
        job.say(`Not saved: ${await whyNotSaved(error)}`, true);
      }
    });
  const savePicture = () => save(full => webpWithin(full, QUALITIES, STUDIO_MAX_CHARS), 'Saving…');
  // PNG keeps a logo's transparency and sharp edges. `toDataURL` answers at once; `async` only
  // makes it fit what `save` expects.
  const saveLogo = () => save(async full => full.toDataURL('image/png'));
  // The snapshot must come first: `begin` is handed the same canvas, and a later copy would no
  // longer show the plain crop.
  const clean = () => {
    setBefore(canvas.current!.toDataURL());
    cleaning.begin(canvas.current!);
  };

  // `logo` wins over `plain`. In both cases the button saves directly, and only the third case
  // leads on to cleaning.
  const [action, onAction] = logo
    ? (['Use as logo', saveLogo] as const)
    : plain
      ? (['Save picture', savePicture] as const)
      : (['Next: remove background', clean] as const);

  // Crop gestures are attached only while cropping; during cleaning the brush layer takes the
  // strokes instead, so painting does not move the crop.
  return (
    <div class={styles.workbench}>
      <div class={styles.stage}>
        <div class={styles.picture} {...(cleaning.isOn ? {} : gestures)}>
          <canvas
            ref={canvas}
            width={frame.w}
            height={frame.h}
            role="img"
            aria-label="Photo preview"
          />
          {cleaning.isOn && (
            <>
              <img class={isBeforeShown ? styles.before : styles.after} src={before} alt="" />
              <BrushLayer frame={frame} size={cleaning.brush.size} onStroke={cleaning.strokeTo} />
            </>
          )}
        </div>
      </div>
      <div ref={panel} class={styles.panel} tabIndex={-1}>
        {cleaning.isOn ? (
          <CleanControls
            cleaning={cleaning}
            isBusy={job.isBusy}
            onBefore={showBefore}
            onStartOver={() =>
              // A single step is quickly done again.
              cleaning.steps > 1
                ? unlessPainted(cleaning.startOver, STARTING_OVER)
                : cleaning.startOver()
            }
            onBack={() => unlessPainted(cleaning.leave)}
            onSave={savePicture}
          />
        ) : (
          <CropControls
            crop={crop}
            onChange={setCrop}
            action={action}
            isBusy={job.isBusy}
            onAction={onAction}
          />
        )}
        <p class={job.status.isFailure ? 'small error-text' : 'small'} role="status">
          {job.status.text}
        </p>
      </div>
    </div>
  );
}

/** Turns any picture into exactly the one that everybody will see. */
export function PhotoStudio({ file, onCancel, frame = STUDIO_FRAME, ...rest }: Props) {
  // With neither a picture nor an error the copy is still loading, which is what the skeleton
  // below relies on.
  const { picture, error } = useWorkingCopy(file, frame);
  const [hasWork, setHasWork] = useState(false);
  // Closing the dialog, following a link and starting over in the workbench share this one guard.
  // `question` has to be rendered for it to be able to ask.
  const { unlessLost, onLink, question } = useUnsaved(hasWork, onCancel);
  // A square frame counts as tall: 400 by 400 is not wider than high.
  const shape = frame.w > frame.h ? styles.wide : styles.tall;

  return (
    <Portal>
      <Dialog
        title="Photo studio"
        class={`${styles.studio} ${shape}`}
        onClose={() => unlessLost(onCancel)}
        onLink={onLink}
      >
        <div style={{ '--w': frame.w, '--h': frame.h }}>
          <Failure text={error} />
          {!picture && !error && (
            <div class={styles.workbench}>
              <div class={`${styles.stage} ${styles.loading} skeleton`} role="status">
                Loading…
              </div>
            </div>
          )}
          {picture && (
            <Workbench
              {...rest}
              picture={picture}
              frame={frame}
              onWork={setHasWork}
              onLosing={unlessLost}
            />
          )}
        </div>
      </Dialog>
      {question}
    </Portal>
  );
}

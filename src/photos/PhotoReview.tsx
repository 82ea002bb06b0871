/*
 * Walks a chosen picture through a check before it is stored. A single view state switches between
 * the review dialog, the studio and an outside editor, while the component stays mounted, so
 * coming back finds everything as it was. An edited file replaces the chosen one and runs through
 * `useReviewedPicture` again, which supplies the shown picture, its background class and the
 * automatic cut. Saving goes to the caller's `onSave`, either from the review or straight from the
 * studio. Closing after a save is left to the caller.
 */
import { useState } from 'preact/hooks';
import { whyNotSaved } from '../core/session/whyNotSaved';
import { Dialog } from '../core/ui/Dialog';
import { Failure } from '../core/ui/Failure';
import { Portal } from '../core/ui/Portal';
import { isCuttableBackground } from './cutout/autoCutout';
import type { BackgroundClass } from './cutout/borderCut';
import { PhotoStudio } from './PhotoStudio';
import { EditorBridge } from './review/EditorBridge';
import styles from './review/PhotoReview.module.css';
import { PICTURE_EDITOR } from './review/pictureEditor';
import { useReviewedPicture } from './review/useReviewedPicture';

/**
 * Partial on purpose: a background class without an entry gives no hint, and the review then shows
 * none.
 */
export const BACKGROUND_HINTS: Readonly<Partial<Record<BackgroundClass, string>>> = {
  white:
    'This picture has a white background, which looks bad on cards. Open it in the studio to remove it.',
  solid: 'This picture has a plain coloured background. The studio can remove it.',
  busy: 'This picture has a busy background. The studio can crop it and you can paint the background away.',
};

interface Props {
  file: Blob;
  /** Receives the finished picture as a WebP data URL. If it throws, the message is shown. */
  onSave(dataUrl: string): unknown;
  onCancel(): void;
  title?: string;
  /** Removes the background automatically. */
  cutOut?: boolean;
}

/** Once its background has been removed, a picture only exists as this data URL. */
const blobOf = (dataUrl: string): Blob => {
  // A text that does not match leaves both parts empty and so gives an empty Blob instead of
  // throwing. For "data:image/webp;base64,AAAA" the type is "image/webp" and the data "AAAA",
  // which decodes to three bytes.
  const [, type = '', data = ''] = /^data:([^;]+);base64,(.*)$/.exec(dataUrl) ?? [];
  // `atob` returns one character per byte, each with a code from 0 to 255, so every code fits a
  // Uint8Array element unchanged.
  return new Blob([Uint8Array.from(atob(data), letter => letter.charCodeAt(0))], { type });
};

/** How the picture will look on a card and in a squad list. */
function Previews({ picture }: { picture: string }) {
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset is for fields.
    <div class={styles.previews} role="group" aria-label="Preview">
      <div class={styles.card}>
        <img src={picture} alt="On a card" />
      </div>
      <div class={styles.squad}>
        <img src={picture} alt="In a squad list" />
      </div>
    </div>
  );
}

/** Shows a chosen picture as everybody would see it, before it is saved. */
export function PhotoReview(props: Props) {
  const { file: chosen, onSave, onCancel, title = 'Check the picture', cutOut = false } = props;
  // Remembers which chosen file an edit was made from, so the edit can be told apart from a later
  // choice.
  const [edited, setEdited] = useState<{ from: Blob; file: Blob }>();
  // Compared by identity: once the caller passes another Blob, the old edit stops applying by
  // itself, with no effect needed to reset it.
  const file = edited?.from === chosen ? edited.file : chosen;
  const [view, setView] = useState<'review' | 'studio' | 'editor'>('review');
  const [isSaving, setSaving] = useState(false);
  const [saveError, setSaveError] = useState('');
  // Must stay above the early returns below: hooks have to run in the same order on each render,
  // and the cut picture has to outlive a visit to the studio or editor.
  const { picture, background, isCutting, uncut, error, undoCut } = useReviewedPicture(
    file,
    cutOut,
  );
  const backToReview = (): void => setView('review');

  // The studio gets the uncut file plus the class of the cut, not the cut picture, so it can redo
  // the cut and still reach the removed parts. It calls `onSave` itself and shows its own
  // failures, without passing through `save` below.
  if (view === 'studio') {
    return (
      <PhotoStudio
        file={file}
        onSave={onSave}
        onCancel={backToReview}
        firstCut={uncut?.background}
      />
    );
  }
  if (view === 'editor') {
    // An outside editor knows nothing of the automatic cut, so it is handed the cut picture
    // itself. After an undo, or without a cut, it gets the plain file.
    return (
      <EditorBridge
        file={uncut && picture ? blobOf(picture) : file}
        onCancel={backToReview}
        onDone={result => {
          // Tied to `chosen` even when the edited picture was itself an edit, because `chosen` is
          // what the check above compares with.
          setEdited({ from: chosen, file: result });
          backToReview();
        }}
      />
    );
  }

  // Awaiting inside the try catches both a rejected promise and an `onSave` that throws at once.
  // Saving, studio and editor buttons stay disabled until the failure text is ready; Cancel stays
  // usable.
  const save = async (dataUrl: string): Promise<void> => {
    setSaving(true);
    // Clears the message of an earlier attempt, so it does not stand beside a new one that is
    // still running.
    setSaveError('');
    try {
      await onSave(dataUrl);
    } catch (failure) {
      setSaveError(`Not saved: ${await whyNotSaved(failure)}`);
    }
    setSaving(false);
  };
  const hint = background && BACKGROUND_HINTS[background];
  // Decides which button stands out: with a background that can be cut, the studio is the main
  // action, otherwise saving as is.
  const isStudioFirst = isCuttableBackground(background ?? null);

  return (
    <Portal>
      <Dialog title={title} label="Check the picture" onClose={onCancel}>
        <div class={styles.review}>
          <Failure text={error || saveError} />
          {!picture && !error && <p role="status">Loading…</p>}
          {picture && (
            <>
              <Previews picture={picture} />
              <div class="small" role="status">
                {isSaving && 'Saving…'}
                {isCutting && 'Removing the background…'}
                {uncut && (
                  <>
                    Background removed automatically.{' '}
                    <button type="button" class={`link-btn ${styles.undo}`} onClick={undoCut}>
                      Undo
                    </button>
                    {' · Open in studio to fine-tune the edges.'}
                  </>
                )}
              </div>
              {hint && !isCutting && <p class="small muted">{hint}</p>}
              <div class={styles.actions}>
                <button
                  type="button"
                  class={`btn ${isStudioFirst ? '' : 'primary'}`}
                  disabled={isSaving}
                  onClick={() => save(picture)}
                >
                  Save as is
                </button>
                <button
                  type="button"
                  class={`btn ${isStudioFirst ? 'primary' : ''}`}
                  disabled={isSaving}
                  onClick={() => setView('studio')}
                >
                  Open in studio
                </button>
                {PICTURE_EDITOR && (
                  <button
                    type="button"
                    class="btn"
                    disabled={isSaving}
                    onClick={() => setView('editor')}
                  >
                    Edit in {PICTURE_EDITOR.name}
                  </button>
                )}
                <button type="button" class="btn" onClick={onCancel}>
                  Cancel
                </button>
              </div>
            </>
          )}
        </div>
      </Dialog>
    </Portal>
  );
}

/*
 * Offers the ways to change a player's picture: upload, shared file, link, removal and reset. A
 * picture file first goes through `PhotoReview`, which opens as long as `file` is set and hands
 * the finished picture to `savePicture`. The other ways go through `change`, which shares one busy
 * state and one note. Either way `onDone` is told about the attempt.
 */
import { useState } from 'preact/hooks';
import { lazyPage } from '../core/loading/lazyPage';
import type { Services } from '../core/services';
import { AskedButton } from '../core/ui/AskedButton';
import { FileButton } from '../core/ui/FileButton';
import { PasteButton } from '../core/ui/PasteButton';
import type { SquadPlayer } from '../domain/clubs/squads';
import { PictureLink } from './PictureLink';
import styles from './PlayerPhotoEditor.module.css';
import { useChange } from './useChange';

/**
 * Imported on demand, so the review and the studio behind it are not loaded along with this
 * editor.
 */
const PhotoReview = lazyPage(async () => (await import('./PhotoReview')).PhotoReview);

const SAVED = 'Saved for everybody.';

interface Props {
  player: Pick<SquadPlayer, 'id' | 'name' | 'national'>;
  playerPhotos: Pick<Services['playerPhotos'], 'setBlob' | 'setUrl' | 'hide' | 'clear'>;
  /** The editor's name. */
  me: string;
  /** Called after every attempt to change it: somebody else may have stored another one. */
  onDone(): void;
  /** A picture that came from another app. */
  sharedFile?: Blob | null;
  onSharedUsed?(): void;
}

/** Gives a player the picture that everybody sees, or takes it away. */
export function PlayerPhotoEditor(props: Props) {
  const { player, playerPhotos, me, onDone, sharedFile, onSharedUsed } = props;
  // Doubles as the open state: a Blob opens the review, null closes it.
  const [file, review] = useState<Blob | null>(null);
  const { isBusy, note, say, change } = useChange(onDone);

  // Does not use `change`, because `PhotoReview` needs the rejection itself to show why saving
  // failed.
  const savePicture = async (picture: string): Promise<void> => {
    // `finally` calls `onDone` on success and failure alike and passes a rejection on. The lines
    // below then do not run, and the review stays open for another try.
    await playerPhotos.setBlob(player, picture, me).finally(onDone);
    // The shared picture is used up only if it was the one reviewed, even when it was edited
    // there; saving an uploaded file leaves it on offer.
    if (file === sharedFile) onSharedUsed?.();
    review(null);
    say(SAVED);
  };

  return (
    <section class={`card ${styles.editor}`} aria-label="Edit photo">
      <h2>Edit photo</h2>
      <div class={styles.acts}>
        <FileButton
          label="Upload a picture"
          accept="image/*"
          class="btn primary"
          disabled={isBusy}
          onChoose={review}
        >
          Upload a picture
        </FileButton>
        <PasteButton />
        {sharedFile && (
          <button type="button" class="btn" disabled={isBusy} onClick={() => review(sharedFile)}>
            Use the shared picture
          </button>
        )}
        <button
          type="button"
          class="btn"
          disabled={isBusy}
          onClick={() => change(() => playerPhotos.hide(player, me), 'Photo removed.')}
        >
          Remove photo
        </button>
        <AskedButton
          question={`Take back what was chosen for ${player.name}?`}
          yes="Reset"
          disabled={isBusy}
          onYes={() => change(() => playerPhotos.clear(player), 'Back to automatic.')}
        >
          Reset
        </AskedButton>
      </div>
      <PictureLink
        label="Picture link"
        placeholder="or paste a picture link (https://...)"
        isBusy={isBusy}
        onUse={link => change(() => playerPhotos.setUrl(player, link, me), SAVED)}
      />
      <p class="small" role="status">
        {note}
      </p>
      {file && (
        <PhotoReview file={file} cutOut onCancel={() => review(null)} onSave={savePicture} />
      )}
    </section>
  );
}

import { useRef, useState } from 'preact/hooks';
import type { Services } from '../core/services';
import { lazyPage } from '../core/staleGuard';
import { PasteButton } from '../core/ui/PasteButton';
import { whyNotSaved } from '../core/whyNotSaved';
import type { SquadPlayer } from '../domain/squads';
import styles from './PlayerPhotoEditor.module.css';

const PhotoReview = lazyPage(async () => (await import('./PhotoReview')).PhotoReview);

const SAVED = 'Saved for everybody.';

interface Props {
  player: Pick<SquadPlayer, 'id' | 'name' | 'national'>;
  playerPhotos: Pick<Services['playerPhotos'], 'setBlob' | 'setUrl' | 'hide' | 'clear'>;
  /** The editor's name. */
  me: string;
  /** After every change that was stored. */
  onDone(): void;
  /** A picture that came from another app. */
  sharedFile?: Blob | null;
  onSharedUsed?(): void;
}

/** Gives a player the picture that everybody sees, or takes it away. */
export function PlayerPhotoEditor(props: Props) {
  const { player, playerPhotos, me, onDone, sharedFile, onSharedUsed } = props;
  const [file, review] = useState<Blob | null>(null);
  const [link, setLink] = useState('');
  const [status, say] = useState('');
  const [isBusy, setBusy] = useState(false);
  const chooser = useRef<HTMLInputElement>(null);

  const change = async (save: () => Promise<void>, done: string): Promise<void> => {
    setBusy(true);
    say('');
    try {
      await save();
      say(done);
      onDone();
    } catch (error) {
      say(`Not saved: ${await whyNotSaved(error)}`);
    }
    setBusy(false);
  };

  const savePicture = async (picture: string): Promise<void> => {
    await playerPhotos.setBlob(player, picture, me);
    if (file === sharedFile) onSharedUsed?.();
    review(null);
    say(SAVED);
    onDone();
  };

  return (
    <section class={`card ${styles.editor}`} aria-label="Edit photo">
      <h2>Edit photo</h2>
      <div class={styles.acts}>
        <button
          type="button"
          class="btn primary"
          disabled={isBusy}
          onClick={() => chooser.current!.click()}
        >
          Upload a picture
        </button>
        <input
          ref={chooser}
          type="file"
          hidden
          accept="image/*"
          aria-label="Upload a picture"
          disabled={isBusy}
          onChange={({ currentTarget }) => {
            const [chosen] = currentTarget.files ?? [];
            if (chosen) review(chosen);
            // So that the same file can be chosen again.
            currentTarget.value = '';
          }}
        />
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
        <button
          type="button"
          class="btn"
          disabled={isBusy}
          onClick={() => change(() => playerPhotos.clear(player), 'Back to automatic.')}
        >
          Reset
        </button>
      </div>
      <form
        class={styles.link}
        onSubmit={event => {
          event.preventDefault();
          void change(() => playerPhotos.setUrl(player, link.trim(), me), SAVED);
        }}
      >
        <input
          class="input"
          type="text"
          inputMode="url"
          autocomplete="off"
          placeholder="or paste a picture link (https://...)"
          aria-label="Picture link"
          value={link}
          disabled={isBusy}
          onInput={event => setLink(event.currentTarget.value)}
        />
        <button type="submit" class="btn" disabled={isBusy || !link.trim()}>
          Use link
        </button>
      </form>
      <p class="small" role="status">
        {status}
      </p>
      {file && (
        <PhotoReview file={file} cutOut onCancel={() => review(null)} onSave={savePicture} />
      )}
    </section>
  );
}

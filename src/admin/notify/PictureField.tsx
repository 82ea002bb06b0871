/*
 * Edits the one picture address of a message, which can come from an uploaded file or from a typed
 * link. Both ways end in onChange, so the parent holds the address and a later one replaces the
 * former. Progress and errors of an upload go out through say, and a preview appears only once the
 * address passes isSecureLink.
 */
import { useState } from 'preact/hooks';
import { FileButton } from '../../core/ui/FileButton';
import { PasteButton } from '../../core/ui/PasteButton';
import { isSecureLink } from '../../domain/base/links';
import tools from '../ui/tools.module.css';
import type { Say } from '../ui/useAnswer';
import styles from './AdminNotify.module.css';

/**
 * Resolves to the address of the stored picture and rejects on failure; the message of the error
 * is shown to the user.
 */
export type Upload = (file: File, kind: 'photo') => Promise<string>;

interface Props {
  image: string;
  onChange(image: string): void;
  upload: Upload;
  say: Say;
}

/** The picture that phones show with a message. */
export function PictureField({ image, onChange, upload, say }: Props) {
  const [isBusy, setBusy] = useState(false);
  const add = async (file: File): Promise<void> => {
    setBusy(true);
    say('Uploading the picture…', 'busy');
    try {
      // The address changes only after the upload has succeeded, so a failed one leaves the
      // earlier picture in place.
      onChange(await upload(file, 'photo'));
      say('Picture added.');
    } catch (error) {
      say((error as Error).message || 'Upload failed', 'bad');
    }
    // Reached after a failure too, because the catch ends the error; otherwise the upload button
    // would stay disabled.
    setBusy(false);
  };
  return (
    <fieldset class={styles.picture} aria-label="Picture (optional)">
      <legend>Picture (optional)</legend>
      <div class={tools.acts}>
        <FileButton
          label="Upload a picture"
          accept="image/*"
          disabled={isBusy}
          onChoose={file => void add(file)}
        >
          Upload a picture
        </FileButton>
        <PasteButton />
        {image && (
          <button type="button" class="btn small" onClick={() => onChange('')}>
            Remove picture
          </button>
        )}
      </div>
      <input
        class="input"
        type="text"
        inputMode="url"
        autocomplete="off"
        aria-label="Picture link"
        placeholder="…or paste a link starting with https://"
        value={image}
        onInput={event => onChange(event.currentTarget.value)}
      />
      {isSecureLink(image) && (
        <>
          <img src={image} alt="What phones will show" />
          <p class="small muted">
            Phones show the picture when the notification is pulled open (expanded).
          </p>
        </>
      )}
    </fieldset>
  );
}

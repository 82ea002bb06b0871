import { useState } from 'preact/hooks';
import { FileButton } from '../../../core/ui/FileButton';
import { PasteButton } from '../../../core/ui/PasteButton';
import { PictureLink } from '../../../photos/PictureLink';
import styles from './StarCard.module.css';

interface Props {
  club: string;
  player: string;
  onPlayer(name: string): void;
  isBusy: boolean;
  /** Returns whether it was stored. */
  onUrl(link: string): Promise<boolean>;
  onFile(file: File, removeWhite: boolean): Promise<boolean>;
}

/** Any other picture, from a file or a link. */
export function OwnStarPicture({ club, player, onPlayer, isBusy, onUrl, onFile }: Props) {
  const [removesWhite, removeWhite] = useState(true);
  return (
    <details class={styles.own}>
      <summary>Use my own picture</summary>
      <input
        class="input"
        type="text"
        placeholder="Player name"
        aria-label={`Player name for ${club}`}
        value={player}
        onInput={event => onPlayer(event.currentTarget.value)}
      />
      <label class="switch">
        remove plain white background from the file
        <input
          type="checkbox"
          checked={removesWhite}
          onChange={event => removeWhite(event.currentTarget.checked)}
        />
      </label>
      <div class={styles.line}>
        <FileButton
          label={`Upload picture for ${club}`}
          accept="image/*"
          disabled={isBusy}
          onChoose={file => void onFile(file, removesWhite)}
        >
          Choose a picture
        </FileButton>
        <PasteButton />
      </div>
      <PictureLink
        label={`Picture link for ${club}`}
        placeholder="…or paste a picture link (https://…, should already be transparent)"
        action="Save link"
        isBusy={isBusy}
        onUse={onUrl}
      />
    </details>
  );
}

import { useState } from 'preact/hooks';
import { lazyPage } from '../../core/loading/lazyPage';
import { FileButton } from '../../core/ui/FileButton';
import { PasteButton } from '../../core/ui/PasteButton';
import { useChange } from '../../photos/useChange';
import styles from './ClubBannerEditor.module.css';
import type { ClubArtStore } from './useClubBanner';

const PhotoStudio = lazyPage(async () => (await import('../../photos/PhotoStudio')).PhotoStudio);

const BANNER_FRAME = { w: 960, h: 320 };

interface Props {
  clubArt: Pick<ClubArtStore, 'setBlob' | 'clear'>;
  team: { id: number | string; name: string };
  /** The editor's name. */
  me: string;
  /** Whether the cover is an uploaded one. */
  has: boolean;
  onChanged(): void;
}

/** Gives a club the cover that everybody sees. */
export function ClubBannerEditor({ clubArt, team, me, has, onChanged }: Props) {
  const [file, choose] = useState<File | null>(null);
  const { isBusy, note, say, change } = useChange(onChanged);
  return (
    <section class={`card ${styles.editor}`} aria-label="Edit club banner">
      <h3>Edit club banner</h3>
      <FileButton
        label="Upload a club banner"
        accept="image/*"
        class="btn small"
        onChoose={picture => {
          say('');
          choose(picture);
        }}
      >
        Change banner picture
      </FileButton>
      <PasteButton />
      {has && (
        <button
          type="button"
          class="btn small"
          disabled={isBusy}
          onClick={() => change(() => clubArt.clear(team.id), 'Back to the automatic picture.')}
        >
          Use the automatic picture
        </button>
      )}
      <p class="small" role="status">
        {note}
      </p>
      {file && (
        <PhotoStudio
          file={file}
          frame={BANNER_FRAME}
          plain
          onCancel={() => choose(null)}
          onSave={async picture => {
            await clubArt.setBlob(team, picture, me).finally(onChanged);
            choose(null);
            say('Saved for everybody.');
          }}
        />
      )}
    </section>
  );
}

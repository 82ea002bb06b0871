import { useRef, useState } from 'preact/hooks';
import { lazyPage } from '../../core/staleGuard';
import { PasteButton } from '../../core/ui/PasteButton';
import { whyNotSaved } from '../../core/whyNotSaved';
import styles from './ClubBannerEditor.module.css';
import type { ClubArtStore } from './useClubBanner';

const PhotoStudio = lazyPage(async () => (await import('../../photos/PhotoStudio')).PhotoStudio);

export const BANNER_FRAME = { w: 960, h: 320 };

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
  const [status, say] = useState('');
  const [isBusy, setBusy] = useState(false);
  const chooser = useRef<HTMLInputElement>(null);

  const goBackToAutomatic = async (): Promise<void> => {
    setBusy(true);
    say('');
    try {
      await clubArt.clear(team.id);
      say('Back to the automatic picture.');
      onChanged();
    } catch (error) {
      say(`Not saved: ${await whyNotSaved(error)}`);
    }
    setBusy(false);
  };

  return (
    <section class={`card ${styles.editor}`} aria-label="Edit club banner">
      <h3>Edit club banner</h3>
      <button type="button" class="btn small" onClick={() => chooser.current!.click()}>
        Change banner picture
      </button>
      <input
        ref={chooser}
        type="file"
        hidden
        accept="image/*"
        aria-label="Upload a club banner"
        onChange={({ currentTarget }) => {
          choose(currentTarget.files?.[0] ?? null);
          say('');
          // So that the same file can be chosen again.
          currentTarget.value = '';
        }}
      />
      <PasteButton />
      {has && (
        <button type="button" class="btn small" disabled={isBusy} onClick={goBackToAutomatic}>
          Use the automatic picture
        </button>
      )}
      <p class="small" role="status">
        {status}
      </p>
      {file && (
        <PhotoStudio
          file={file}
          frame={BANNER_FRAME}
          plain
          onCancel={() => choose(null)}
          onSave={async picture => {
            await clubArt.setBlob(team, picture, me);
            choose(null);
            say('Saved for everybody.');
            onChanged();
          }}
        />
      )}
    </section>
  );
}

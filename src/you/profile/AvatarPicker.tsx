import { useState } from 'preact/hooks';
import { freshImport } from '../../core/loading/staleGuard';
import { Avatar } from '../../core/ui/Avatar';
import { FileButton } from '../../core/ui/FileButton';
import { PasteButton } from '../../core/ui/PasteButton';
import { AVATAR_PRESETS } from '../../domain/people/avatarPresets';
import type { ProfileRecord } from '../../domain/people/profile';
import styles from './AvatarPicker.module.css';
import type { SetProfile } from './useProfileDraft';

interface Props {
  /** Whose avatar it will be. */
  name: string;
  v: ProfileRecord;
  setV: SetProfile;
  /** A newly chosen photo, as a data URL. */
  photo: string | null;
  setPhoto(photo: string): void;
  setErr(error: string): void;
}

/** A ready-made avatar, or the person's own photo. */
export function AvatarPicker({ name, v, setV, photo, setPhoto, setErr }: Props) {
  const [isReading, setReading] = useState(false);

  const take = async (file: File): Promise<void> => {
    setErr('');
    setReading(true);
    try {
      const { fileToAvatar } = await freshImport(() => import('../../photos/imageFile'));
      setPhoto(await fileToAvatar(file));
      setV(now => ({ ...now, avatar: { type: 'photo' } }));
    } catch (error) {
      setErr((error as Error | null)?.message || 'Could not open that picture');
    }
    setReading(false);
  };

  return (
    <>
      <fieldset class={styles.presets} aria-label="Avatars">
        {AVATAR_PRESETS.map(({ id, emoji }) => {
          const avatar = { type: 'preset', id } as const;
          return (
            <button
              key={id}
              type="button"
              aria-label={`Avatar ${emoji}`}
              aria-pressed={v.avatar.type === 'preset' && v.avatar.id === id}
              onClick={() => setV(now => ({ ...now, avatar }))}
            >
              <Avatar name={name} profile={{ ...v, avatar }} size={44} />
            </button>
          );
        })}
      </fieldset>
      <div class={styles.own}>
        <FileButton
          label="Upload my own photo"
          accept="image/*"
          class="btn small"
          disabled={isReading}
          onChoose={file => void take(file)}
        >
          Upload my own photo
        </FileButton>
        <PasteButton />
        <p class="small muted" role="status">
          {isReading && 'Opening your picture…'}
          {!isReading &&
            v.avatar.type === 'photo' &&
            (photo ? 'New photo ready ✓' : 'Using your photo')}
        </p>
      </div>
    </>
  );
}

import { type Dispatch, type StateUpdater, useState } from 'preact/hooks';
import { useReconnect } from '../../core/line/line';
import type { Services } from '../../core/services';
import { normalizeProfile, type ProfileRecord } from '../../domain/people/profile';
import { saveProfile } from './saveProfile';

export type SetProfile = Dispatch<StateUpdater<ProfileRecord>>;

interface Options {
  services: Pick<Services, 'profiles'>;
  name: string;
  /** What is stored, or null for a first profile. */
  start: ProfileRecord | null;
  /** The stored profile shows a photo. */
  hadPhoto: boolean;
  onSaved(): void;
}

/** A profile while somebody edits it: a copy, of which nothing is stored before `save`. */
export const useProfileDraft = ({ services, name, start, hadPhoto, onSaved }: Options) => {
  const [v, setV] = useState(() => normalizeProfile(start));
  const [photo, setPhoto] = useState<string | null>(null);
  const [error, setErr] = useState('');
  const [isSaving, setSaving] = useState(false);
  // What waited for the line is stored by now.
  useReconnect(() => setErr(''));

  const save = async (): Promise<void> => {
    setSaving(true);
    setErr('');
    try {
      await saveProfile(services, name, v, photo, hadPhoto);
      onSaved();
    } catch (failure) {
      setErr((failure as Error | null)?.message || 'Could not save. Check your connection.');
      setSaving(false);
    }
  };

  return { v, setV, photo, setPhoto, error, setErr, isSaving, save };
};

import { type Dispatch, type StateUpdater, useRef, useState } from 'preact/hooks';
import { isUnanswered } from '../../core/database/noAnswer';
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
  /** The last try that got no answer: all of it may be stored, or its photo alone. */
  const unanswered = useRef<{ v: ProfileRecord; photo: string | null }>(null);

  const save = async (): Promise<void> => {
    setSaving(true);
    setErr('');
    try {
      await saveProfile(services, name, v, photo, hadPhoto);
      onSaved();
    } catch (failure) {
      if (isUnanswered(failure)) unanswered.current = { v, photo };
      setErr((failure as Error | null)?.message || 'Could not save. Check your connection.');
      setSaving(false);
    }
  };
  useReconnect(() => {
    setErr('');
    const isSame = unanswered.current?.v === v && unanswered.current.photo === photo;
    // Whoever went on editing saves when they are ready.
    if (isSame && !isSaving) void save();
  });

  return {
    ...{ v, setV, photo, setPhoto, error, setErr, isSaving, save },
    /** What is stored may not be what the person came with. */
    isUncertain: (): boolean => unanswered.current !== null,
  };
};

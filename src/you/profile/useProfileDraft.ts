import { type Dispatch, type StateUpdater, useLayoutEffect, useRef, useState } from 'preact/hooks';
import { isUnanswered } from '../../core/database/noAnswer';
import { readRecord, removeText, tabStorage, writeText } from '../../core/device/deviceStorage';
import { useReconnect } from '../../core/line/line';
import type { Services } from '../../core/services';
import { normalizeProfile, type ProfileRecord } from '../../domain/people/profile';
import { saveProfile } from './saveProfile';

export type SetProfile = Dispatch<StateUpdater<ProfileRecord>>;

/** What was changed and not saved: whom a call or an alert led away finds it again, also after a reload. */
const unsavedKey = (name: string): string => `trovalo:unsaved-profile:${name}`;
export const hasUnsavedProfile = (name: string): boolean =>
  readRecord(unsavedKey(name), tabStorage()) !== null;
export const forgetUnsavedProfile = (name: string): void =>
  removeText(unsavedKey(name), tabStorage());

interface Options {
  services: Pick<Services, 'profiles'>;
  name: string;
  /** What is stored, or null for a first profile. */
  start: ProfileRecord | null;
  /** The stored profile shows a photo. */
  hadPhoto: boolean;
  /** What isn't saved waits for the person. */
  isKept?: boolean;
  onSaved(): void;
}

/** A profile while somebody edits it: a copy, of which nothing is stored before `save`. */
export const useProfileDraft = ({ services, name, start, hadPhoto, isKept, onSaved }: Options) => {
  const [kept] = useState(() => (isKept ? readRecord(unsavedKey(name), tabStorage()) : null));
  const [before] = useState(() => normalizeProfile(kept ? kept.v : start));
  const [v, setV] = useState(before);
  const [photo, setPhoto] = useState(() => (kept?.photo as string | null | undefined) ?? null);
  // At once: whoever leaves with the last letter takes it along.
  useLayoutEffect(() => {
    if (!isKept || (v === before && !photo)) return;
    writeText(unsavedKey(name), JSON.stringify({ v, photo }), tabStorage());
  }, [v, photo]);
  const [error, setErr] = useState('');
  const [isSaving, setSaving] = useState(false);
  /** The last try that got no answer: all of it may be stored, or its photo alone. */
  const unanswered = useRef<{ v: ProfileRecord; photo: string | null }>(null);

  const save = async (): Promise<void> => {
    setSaving(true);
    setErr('');
    try {
      await saveProfile(services, name, v, photo, hadPhoto);
      forgetUnsavedProfile(name);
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

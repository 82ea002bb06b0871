import { type Dispatch, type StateUpdater, useLayoutEffect, useState } from 'preact/hooks';
import { readRecord, removeText, tabStorage, writeText } from '../../core/device/deviceStorage';
import type { Services } from '../../core/services';
import { normalizeProfile, type ProfileRecord } from '../../domain/people/profile';
import { saveProfile } from './saveProfile';

export type SetProfile = Dispatch<StateUpdater<ProfileRecord>>;

/** Unsaved changes: somebody who was led away by a call or an alert finds them again, even after a reload. */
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
  /** Unsaved changes are kept until the person comes back. */
  isKept?: boolean;
  onSaved(): void;
}

/** A profile while somebody edits it: a copy, and nothing of it is stored before `save`. */
export const useProfileDraft = ({ services, name, start, hadPhoto, isKept, onSaved }: Options) => {
  const [kept] = useState(() => (isKept ? readRecord(unsavedKey(name), tabStorage()) : null));
  const [seen] = useState(() => normalizeProfile(kept ? kept.seen : start));
  const [before] = useState(() => (kept ? normalizeProfile(kept.v) : seen));
  const [v, setV] = useState(before);
  const [photo, setPhoto] = useState(() => (kept?.photo as string | null | undefined) ?? null);
  // Without delay, so that nothing is lost if somebody leaves right after the last letter.
  useLayoutEffect(() => {
    if (!isKept || (v === before && !photo)) return;
    writeText(unsavedKey(name), JSON.stringify({ v, photo, seen }), tabStorage());
  }, [v, photo]);
  const [error, setErr] = useState('');
  const [isSaving, setSaving] = useState(false);

  const save = async (): Promise<void> => {
    setSaving(true);
    setErr('');
    try {
      await saveProfile(services, name, v, photo, hadPhoto, seen);
      forgetUnsavedProfile(name);
      onSaved();
    } catch (failure) {
      setErr((failure as Error | null)?.message || 'Could not save. Check your connection.');
      setSaving(false);
    }
  };

  return { v, setV, photo, setPhoto, error, setErr, isSaving, save };
};

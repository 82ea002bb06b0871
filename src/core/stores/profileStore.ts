import type { DbAdapter } from '../../domain/base/dbAdapter';
import { requireName } from '../../domain/base/idRules';
import { isRecord } from '../../domain/base/isRecord';
import { withTouched } from '../../domain/base/withTouched';
import {
  isAvatarPhoto,
  normalizeProfile,
  normalizeProfileWithTs,
  type ProfileRecord,
} from '../../domain/people/profile';

export type StoredProfile = ReturnType<typeof normalizeProfileWithTs>;

const profilePath = (name: string): string => `app_data/profiles/${requireName(name)}`;
const photoPath = (name: string): string => `app_data/profileblobs/${requireName(name)}`;

/** What everybody may see of a person. */
export const createProfileStore = (db: DbAdapter) => ({
  fetch: async (name: string): Promise<StoredProfile | null> => {
    const profile = await db.get(profilePath(name));
    return isRecord(profile) ? normalizeProfileWithTs(profile) : null;
  },

  /**
   * Returns the record as it was stored. `seen` is the profile that the person began with: whatever they didn't touch
   * stays as it is stored now.
   */
  save: async (
    name: string,
    input: Partial<ProfileRecord>,
    seen: ProfileRecord | null = null,
  ): Promise<StoredProfile> => {
    const { value } = await db.transact(profilePath(name), stored => {
      const [now, before, edited] = [stored, seen, input].map(normalizeProfile);
      // What two devices have chosen together may be more than a profile can hold.
      return { ...normalizeProfile(withTouched(now!, before!, edited!)), ts: Date.now() };
    });
    return normalizeProfileWithTs(value);
  },

  /** Changes a part of the stored profile. If there is none, none is created. */
  change: async (name: string, part: Partial<ProfileRecord>): Promise<void> => {
    await db.transact(profilePath(name), stored =>
      isRecord(stored) ? { ...stored, ...part, ts: Date.now() } : undefined,
    );
  },

  setPhoto: async (name: string, photo: string): Promise<void> => {
    const path = photoPath(name);
    if (!isAvatarPhoto(photo)) throw new Error('That picture is too big or not a picture');
    await db.set(path, photo);
  },

  fetchPhoto: async (name: string): Promise<string | null> => {
    const photo = await db.get(photoPath(name));
    return isAvatarPhoto(photo) ? photo : null;
  },

  clearPhoto: async (name: string): Promise<void> => db.set(photoPath(name), null),
});

export type ProfileStore = ReturnType<typeof createProfileStore>;

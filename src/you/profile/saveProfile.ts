import type { Services } from '../../core/services';
import type { StoredProfile } from '../../core/stores/profileStore';
import { forgetAvatarPhoto } from '../../core/ui/Avatar';
import { PROFILE_SAVED_EVENT } from '../../domain/app/appEvents';
import type { ProfileRecord } from '../../domain/people/profile';

/**
 * Stores a whole profile, a new photo first: a profile must never point to a photo that isn't there. If it
 * throws, the error's message is for the screen.
 */
export const saveProfile = async (
  { profiles }: Pick<Services, 'profiles'>,
  name: string,
  edited: ProfileRecord,
  newPhoto: string | null,
  hadPhoto: boolean,
  start: ProfileRecord | null = null,
): Promise<StoredProfile> => {
  const wearsPhoto = edited.avatar.type === 'photo';
  if (wearsPhoto && newPhoto) await profiles.setPhoto(name, newPhoto);
  else if (wearsPhoto && !hadPhoto) {
    throw new Error('Choose a photo first, or pick a ready-made avatar');
  }
  const saved = await profiles.save(name, edited, start);
  forgetAvatarPhoto(name);
  if (!wearsPhoto && hadPhoto) await profiles.clearPhoto(name).catch(() => {});
  window.dispatchEvent(new Event(PROFILE_SAVED_EVENT));
  return saved;
};

import { shownInProfile } from '../../domain/rooms/reportCase';
import type { ProfileStore } from './profileStore';

/** What somebody's profile shows at this moment, as a report of it says. */
export const shownContent = async (
  profiles: Pick<ProfileStore, 'fetch' | 'fetchPhoto'>,
  type: string,
  person: string,
): Promise<string | undefined> => {
  if (type !== 'bio' && type !== 'avatar') return undefined;
  const profile = await profiles.fetch(person);
  const hasPhoto = type === 'avatar' && profile?.avatar.type === 'photo';
  return shownInProfile(type, profile, hasPhoto ? await profiles.fetchPhoto(person) : null);
};

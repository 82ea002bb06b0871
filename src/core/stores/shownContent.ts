import { shownInProfile } from '../../domain/rooms/reportCase';
import type { ProfileStore } from './profileStore';

/** The bio or photo that somebody's profile shows now, in the form in which a report names it. */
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

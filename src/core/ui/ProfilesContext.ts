import { createContext } from 'preact';
import type { ProfileRecord } from '../../domain/people/profile';

/** The parts of the profiles service that avatars need. */
export interface ProfileReader {
  fetch(name: string): Promise<ProfileRecord | null>;
  fetchPhoto(name: string): Promise<string | null>;
}

/** Carries the profiles service to avatars that know only a name. */
export const ProfilesContext = createContext<ProfileReader | null>(null);

import { useContext } from 'preact/hooks';
import { presetById } from '../../domain/people/avatarPresets';
import type { ProfileRecord } from '../../domain/people/profile';
import { useLoaded } from '../page/useLoaded';
import './Avatar.css';
import { type ProfileReader, ProfilesContext } from './ProfilesContext';

type Remembered<T> = Map<string, Promise<T | null>>;

/** One answer per name for the life of the page, however many avatars need it. */
const photos: Remembered<string> = new Map();
const profiles: Remembered<ProfileRecord> = new Map();

const once = <T,>(known: Remembered<T>, name: string, request: () => Promise<T | null>) => {
  const answer =
    known.get(name) ??
    request().catch(error => {
      known.delete(name);
      throw error;
    });
  known.set(name, answer);
  return answer;
};

/** Call this after somebody has changed their picture: the next avatar of this name loads it again. */
export const forgetAvatarPhoto = (name: string): void => {
  photos.delete(name);
  profiles.delete(name);
};

interface AvatarProps {
  name: string;
  profile?: ProfileRecord | null;
  repo?: ProfileReader | null;
  /** In px. */
  size?: number;
  /** The photo, if it is already known. */
  photo?: string | null;
}

/** A person's face: their photo, their emoji, or else their first letter. */
export function Avatar({ name, profile, repo, size = 44, photo = null }: AvatarProps) {
  const { avatar, ts } = profile ?? {};
  const asks = avatar?.type === 'photo' && !photo && repo && name;
  const { value: fetched } = useLoaded(
    asks && (() => once(photos, name, () => repo.fetchPhoto(name))),
    [name, repo, ts],
  );
  const picture = avatar?.type === 'photo' ? (photo ?? fetched) : null;
  if (picture) return <img class="avatar" src={picture} alt={name} width={size} height={size} />;

  const preset = avatar?.type === 'preset' ? presetById(avatar.id) : null;
  const [letter = '?'] = name.trim();
  const colors = preset && { '--from': preset.from, '--to': preset.to };
  return (
    <span
      class={preset ? 'avatar' : 'avatar letter'}
      role="img"
      aria-label={name || 'avatar'}
      style={{ '--size': `${size}px`, ...colors }}
    >
      {preset?.emoji ?? letter.toUpperCase()}
    </span>
  );
}

/** The avatar of somebody of whom only the name is known. */
export function AvatarByName({ name, size = 28 }: { name: string; size?: number }) {
  const repo = useContext(ProfilesContext);
  const asks = repo && name;
  const { value: profile } = useLoaded(
    asks && (() => once(profiles, name, () => repo.fetch(name))),
    [name, repo],
  );
  return <Avatar name={name} profile={profile} repo={repo} size={size} />;
}

/*
 * Loads a person's profile and lists its favourite clubs as links, up to MOST_CLUBS of them.
 * MyClubs shows this list when the person follows no club.
 */
import { useLoaded } from '../core/page/useLoaded';
import type { Services } from '../core/services';
import { ClubBadge } from '../core/ui/ClubBadge';
import { PageLink } from '../core/ui/PageLink';
import { MOST_CLUBS } from './useMyClubs';

interface Props {
  profiles: Pick<Services['profiles'], 'fetch'>;
  name: string;
}

/** Clubs from the person's profile. Each leads to its page, where it can be followed. */
export function FavouriteClubs({ profiles, name }: Props) {
  // Reads again when the name or the profile store changes.
  const { value } = useLoaded(() => profiles.fetch(name), [profiles, name]);
  // Covers both a profile that hasn't come and one without favourites: nothing is drawn, so no
  // empty list is announced.
  if (!value?.favClubs.length) return null;
  return (
    <ul class="favourite-clubs" aria-label="Your favourites">
      {value.favClubs.slice(0, MOST_CLUBS).map(club => (
        <li key={club.id}>
          <PageLink class="chip-btn" to={`clubs/${encodeURIComponent(club.id)}`}>
            <span aria-hidden="true">
              <ClubBadge src={club.crest} id={club.id} name={club.name} size={22} />
            </span>
            <span dir="auto">{club.name}</span>
          </PageLink>
        </li>
      ))}
    </ul>
  );
}

/*
 * Shows the clubs that the user record follows, each with its next match, or an invitation and the
 * profile's favourites if there are none. MyClubs takes the followed keys from the record and
 * useMyClubs loads them. Rows can fill in step by step: a club without a name is still a skeleton,
 * and a named one may still wait for its match.
 */
import { pageNow } from '../core/page/pageClock';
import type { Services } from '../core/services';
import { ClubBadge } from '../core/ui/ClubBadge';
import { PageLink } from '../core/ui/PageLink';
import { Skeleton } from '../core/ui/Skeleton';
import type { Match } from '../domain/match/match';
import { fullTimeScore, isLive } from '../domain/match/matchStates';
import { teamShortName } from '../domain/match/teamShortName';
import { normalizeFollows, startsIn } from '../domain/people/follows';
import type { UserRecord } from '../domain/people/user';
import { FavouriteClubs } from './FavouriteClubs';
import './MyClubs.css';
import { type ClubReads, MOST_CLUBS, type MyClub, useMyClubs } from './useMyClubs';

/**
 * Serves both a single waiting row and the height of the whole waiting card, so it must match the
 * height of a real row.
 */
const ROW_HEIGHT = 60;

const nextText = (id: MyClub['id'], next: Match | null): string => {
  if (!next) return 'No upcoming match saved';
  // Whichever team isn't this club is the opponent, so `id` must be the club's id as matches carry
  // it; if it equals neither, the club counts as the away side.
  const isHome = next.homeTeam.id === id;
  const opponent = teamShortName(isHome ? next.awayTeam : next.homeTeam);
  if (isLive(next, pageNow())) {
    // A live match may have no score yet; the text is then 'LIVE vs' and the opponent, without a
    // gap.
    const score = fullTimeScore(next);
    return `LIVE ${score ? `${score.h}–${score.a} ` : ''}vs ${opponent}`;
  }
  return `${isHome ? 'vs' : 'at'} ${opponent} · ${startsIn(next.utcDate, pageNow())}`;
};

function Next({ id, next }: Pick<MyClub, 'id' | 'next'>) {
  // Undefined means that the match is still being looked up, null that there is none. Treating
  // them alike would say "No upcoming match saved" too early.
  if (next === undefined) {
    return <span class="skeleton" aria-busy="true" />;
  }
  return <span class={next && isLive(next, pageNow()) ? 'live' : ''}>{nextText(id, next)}</span>;
}

function ClubRow({ club: { key, id, name, crest, next } }: { club: MyClub }) {
  // The name is what shows that the club has loaded. An empty name would still draw the row.
  if (name === undefined) return <Skeleton blocks={[ROW_HEIGHT]} label="Loading a club" />;
  return (
    <PageLink class="my-club" to={`clubs/${encodeURIComponent(key)}`}>
      <span aria-hidden="true">
        <ClubBadge src={crest} id={id} name={name} size={36} />
      </span>
      <b dir="auto">{name}</b>
      <Next id={id} next={next} />
    </PageLink>
  );
}

interface Props {
  name: string;
  user: UserRecord;
  repo: ClubReads;
  profiles: Pick<Services['profiles'], 'fetch'>;
}

/** The clubs that the person follows, and when they play next. */
export function MyClubs({ name, user, repo, profiles }: Props) {
  // Cut before loading, so clubs beyond MOST_CLUBS are not passed on to be read.
  const follows = Object.keys(normalizeFollows(user)).slice(0, MOST_CLUBS);
  const clubs = useMyClubs(repo, follows);
  // Reserves the space for the coming rows, each one pixel more than ROW_HEIGHT: three follows
  // give 58 + 61 × 3 = 241, none gives 58.
  if (!clubs) return <Skeleton blocks={[58 + (ROW_HEIGHT + 1) * follows.length]} />;
  return (
    <section class="card my-clubs" aria-label="My clubs">
      <h2>My clubs</h2>
      {clubs.length ? (
        <ul>
          {clubs.map(club => (
            <li key={club.key}>
              <ClubRow club={club} />
            </li>
          ))}
        </ul>
      ) : (
        <>
          <p class="muted">
            Follow a club from its page and it shows up here with its next match.{' '}
            <PageLink to="clubs">Browse clubs</PageLink>
          </p>
          <FavouriteClubs profiles={profiles} name={name} />
        </>
      )}
    </section>
  );
}

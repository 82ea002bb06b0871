/*
 * Picks the player for a club's cover and returns two entries keyed by the club's id, one
 * describing that player and one with candidate pictures of the same player.
 */
import type { Club } from '../clubs';
import type { Football } from '../football';
import type { Footballer } from '../squads';
import { candidatesOf } from './candidates';
import type { Links } from './links';
import { IN_ACTION, STARLESS } from './photoGaps';
import type { scorersOf } from './scorers';
import { hasPhoto } from './teams';

type Scorers = ReturnType<typeof scorersOf>;

const FORWARD = 9;

/** A club's best scorer who has a picture. */
const starOf = (football: Football, club: Club, scorers: Scorers): [Footballer, goals: number] => {
  const squad = football.squad(club.id);
  const pictured = squad.filter(hasPhoto);
  // Takes the first match, so `scorers` has to come sorted with the best first, as scorersOf
  // returns it.
  const best = scorers.find(
    ({ teamId, playerId }) => teamId === club.id && pictured.some(({ id }) => id === playerId),
  );
  // Without a pictured scorer the choice falls on the tenth player of the squad, with 0 goals.
  return [squad.find(({ id }) => id === best?.playerId) ?? squad[FORWARD]!, best?.goals ?? 0];
};

/** A club's cover player, and other pictures of that player; null where there are none. */
export const starNodes = (
  football: Football,
  club: Club,
  scorers: Scorers,
  now: number,
  links: Links,
): Record<string, object | null> => {
  const [star, goals] = starOf(football, club, scorers);
  const photo = IN_ACTION.includes(club.tla)
    ? links.file(`actions/${star.id}.png`)
    : links.player(star.id);
  // A starless club gets null here but still has its candidates in the entry below.
  return {
    [`stars/${club.id}`]: STARLESS.includes(club.tla) ? null : { name: star.name, goals, photo },
    [`starcands/${club.id}`]: candidatesOf(football, club, star, now, links),
  };
};

import type { Club } from '../clubs';
import type { Football } from '../football';
import type { Links } from './links';
import type { scorersOf } from './scorers';
import { hasPhoto } from './teams';

type Scorers = ReturnType<typeof scorersOf>;

const FORWARD = 9;

/** A club's cover player: its best scorer who has a picture. */
export const starOf = (
  football: Football,
  club: Club,
  scorers: Scorers,
  links: Links,
): { name: string; goals: number; photo: string } => {
  const squad = football.squad(club.id);
  const pictured = squad.filter(hasPhoto);
  const best = scorers.find(
    ({ teamId, playerId }) => teamId === club.id && pictured.some(({ id }) => id === playerId),
  );
  const star = squad.find(({ id }) => id === best?.playerId) ?? squad[FORWARD]!;
  return { name: star.name, goals: best?.goals ?? 0, photo: links.player(star.id) };
};

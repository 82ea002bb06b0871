import { nameKey } from '../../src/domain/base/nameKey';
import type { Database } from '../database/database';
import { CLUBS } from '../football/clubs';
import type { Links } from '../football/records/links';

/** A drawn picture of a player, as somebody outside would offer it. */
interface FoundPicture {
  url: string;
  /** Carries the player's name. */
  title: string;
}

const MOST_PLAYERS = 4;

/** Folder of the drawings -> what they show. */
const KINDS: readonly (readonly [folder: string, scene: string])[] = [
  ['actions', 'on the pitch for'],
  ['players', 'in the shirt of'],
  ['oldkits', 'last season at'],
];

/** Pictures of players whose name and club have all of these words; those of the asked club come first. */
export const findPictures = (
  { read }: Pick<Database, 'read'>,
  links: Links,
  text: string,
  club = '',
): FoundPicture[] => {
  const words = text.split(/\s+/).map(nameKey).filter(Boolean);
  if (!words.length) return [];
  const wanted = nameKey(club);
  const isWanted = (name: string): boolean => wanted !== '' && nameKey(name).includes(wanted);
  const players = CLUBS.flatMap(({ id, name, short }) => {
    const squad = read(`cache_v2/teams/${id}/squad`) as { id: number; name: string }[] | null;
    return (squad ?? [])
      .filter(player => words.every(word => nameKey(`${player.name} ${name}`).includes(word)))
      .map(player => ({ ...player, club: short, isFirst: isWanted(`${name} ${short}`) }));
  }).sort((a, b) => Number(b.isFirst) - Number(a.isFirst));
  const ids = players.map(({ id }) => id);
  return players
    .filter(({ id }, place) => ids.indexOf(id) === place)
    .slice(0, MOST_PLAYERS)
    .flatMap(player =>
      KINDS.map(([folder, scene]) => ({
        url: links.file(`${folder}/${player.id}/found.png`),
        title: `${player.name} ${scene} ${player.club}`,
      })),
    );
};

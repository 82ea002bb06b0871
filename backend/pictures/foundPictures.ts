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

interface Listed {
  id: number;
  name: string;
  /** Of the club. */
  short: string;
  /** Letters of the names by which people search. */
  key: string;
  clubKey: string;
}

const MOST_PLAYERS = 4;
/** In characters: nobody's name is longer, and each word takes a look at every player. */
const MOST_TEXT = 80;
const TEAMS = 'cache_v2/teams';

/** Folder of the drawings -> what they show. */
const KINDS: readonly (readonly [folder: string, scene: string])[] = [
  ['actions', 'on the pitch for'],
  ['players', 'in the shirt of'],
  ['oldkits', 'last season at'],
];

/** Finds pictures of players whose name and club have all of these words; those of the asked club come first. */
export type FindPictures = (text: string, club?: string) => FoundPicture[];

export const createPictureSearch = (
  { read, follow }: Pick<Database, 'read' | 'follow'>,
  links: Links,
): FindPictures => {
  /** Anybody may search, and to read all squads each time would keep everybody else waiting. */
  let listed: Listed[] | null = null;
  follow(TEAMS, () => {
    listed = null;
  });

  const list = (): Listed[] =>
    CLUBS.flatMap(({ id, name: club, short }) => {
      const squad = read(`${TEAMS}/${id}/squad`) as { id: number; name: string }[] | null;
      const clubKey = nameKey(`${club} ${short}`);
      return (squad ?? []).map(player => ({
        id: player.id,
        name: player.name,
        short,
        key: nameKey(`${player.name} ${club}`),
        clubKey,
      }));
    });

  return (text, club = '') => {
    const words = text.slice(0, MOST_TEXT).split(/\s+/).map(nameKey).filter(Boolean);
    if (!words.length) return [];
    const wanted = nameKey(club);
    const isFirst = ({ clubKey }: Listed): boolean => wanted !== '' && clubKey.includes(wanted);
    listed ??= list();
    const players = listed
      .filter(({ key }) => words.every(word => key.includes(word)))
      .sort((a, b) => Number(isFirst(b)) - Number(isFirst(a)));
    const found = new Map<number, Listed>();
    for (const player of players) {
      if (found.size === MOST_PLAYERS) break;
      // Some play for a country as well.
      if (!found.has(player.id)) found.set(player.id, player);
    }
    return [...found.values()].flatMap(({ id, name, short }) =>
      KINDS.map(([folder, scene]) => ({
        url: links.file(`${folder}/${id}/found.png`),
        title: `${name} ${scene} ${short}`,
      })),
    );
  };
};

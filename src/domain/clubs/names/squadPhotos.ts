import { nameKey } from '../../base/nameKey';
import { lastNameKey } from '../../people/followedPlayers';
import { isAcceptablePhoto } from '../photoLinks';

interface SquadPlayer {
  name?: string | null;
  photo?: string | null;
}

const WORD_LETTERS = 4;
const CONTAINED_LETTERS = 5;

/**
 * Finds the squad's photo of a player whose name comes from another source: by the same name, by the one name
 * that holds the other, by the one last name. Two possible players give none.
 */
export const squadPhotoMatcher = (
  squad: readonly (SquadPlayer | null | undefined)[] | null | undefined,
) => {
  const entries = (squad ?? []).flatMap(player =>
    player?.name && isAcceptablePhoto(player.photo)
      ? [
          {
            key: nameKey(player.name),
            words: new Set(player.name.split(/\s+/).map(nameKey)),
            photo: player.photo as string,
          },
        ]
      : [],
  );
  const photos = new Map(entries.map(({ key, photo }) => [key, photo]));

  return (name: string | null | undefined): string | null => {
    const key = nameKey(name ?? '');
    if (!key) return null;
    const same = photos.get(key);
    if (same) return same;
    const holding = entries.filter(
      entry =>
        Math.min(entry.key.length, key.length) >= CONTAINED_LETTERS &&
        (entry.key.includes(key) || key.includes(entry.key)),
    );
    if (holding.length === 1) return holding[0]!.photo;
    const last = lastNameKey(name);
    if (last.length < WORD_LETTERS) return null;
    const namesakes = entries.filter(entry => entry.words.has(last));
    return namesakes.length === 1 ? namesakes[0]!.photo : null;
  };
};

import { lastWord } from '../base/lastWord';
import { nameKey } from '../base/nameKey';

/** A shorter surname says too little: half a dozen players share it. */
const MIN_SURNAME = 4;

/** A player's name for comparing: plain small letters, single spaces. */
export const matchName = (name: unknown): string =>
  String(name ?? '')
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .toLowerCase()
    .replace(/[^a-z\s'-]/g, ' ')
    .replace(/\s+/g, ' ')
    .trim();

const isSamePlayer = (a: string, b: string): boolean => {
  if (a === b) return true;
  const surname = lastWord(a);
  return surname.length >= MIN_SURNAME && surname === lastWord(b) && a[0] === b[0];
};

/** Whether a name of the feed ("M. Salah") is one of the followed players ("Mohamed Salah"). */
export const isFollowedPlayer = (
  followed: readonly (string | { name?: string })[] | null | undefined,
  name: unknown,
): boolean => {
  const wanted = matchName(name);
  if (!wanted) return false;
  return (followed ?? []).some(player =>
    isSamePlayer(matchName(typeof player === 'string' ? player : player.name), wanted),
  );
};

export const lastNameKey = (name?: string | null): string => nameKey(lastWord(name));

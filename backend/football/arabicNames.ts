import { ARABIC_CLUBS, ARABIC_ORIGINS } from './arabicNames.data';
import type { Club } from './clubs';
import { ORIGINS } from './names.data';
import type { Footballer } from './squads';

export const arabicClub = (club: Club): string => ARABIC_CLUBS[club.tla] ?? club.short;

/** Every name of each kind beside its Arabic spelling. */
const pairs = (kind: 'first' | 'last', gap: string): [string, string][] =>
  Object.entries(ARABIC_ORIGINS).flatMap(([country, names]) => {
    const latin = ORIGINS[country]![kind].split(gap);
    return (names[kind]?.split(gap) ?? []).map((name, place): [string, string] => [
      latin[place]!,
      name,
    ]);
  });

const FAMILY_NAMES = new Map(pairs('last', ','));
const FIRST_NAMES = new Map(pairs('first', ' '));

export const arabicSurname = ({ name }: Pick<Footballer, 'name'>): string => {
  const surname = name.slice(name.indexOf(' ') + 1);
  return FAMILY_NAMES.get(surname) ?? surname;
};

/** The whole name, or null for somebody whom Egyptian papers don't write about. */
export const arabicName = (player: Pick<Footballer, 'name'>): string | null => {
  const first = FIRST_NAMES.get(player.name.split(' ')[0]!);
  return first ? `${first} ${arabicSurname(player)}` : null;
};

/** Names in a sentence merge with the words before them: "يا الأهلي" is "يا أهلي". */
export const joinArabic = (text: string): string =>
  text.replaceAll('يا ال', 'يا ').replaceAll('لـال', 'لل').replaceAll('بـال', 'بال');

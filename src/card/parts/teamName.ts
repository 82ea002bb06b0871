import type { TeamRef } from '../../domain/match/match';
import { teamShortName } from '../../domain/match/teamShortName';

/** What a card calls a team; "?" while a cup tie doesn't have one yet. */
export const teamName = (team: TeamRef | null | undefined): string => teamShortName(team) || '?';

/** The Arabic typeface isn't condensed. */
const ARABIC_WIDTH = 1.25;

/** Length of a word in condensed letters. */
export const lettersOf = (word: string): number =>
  word.length * (/\p{Script=Arabic}/u.test(word) ? ARABIC_WIDTH : 1);

/** Lets the style sheet size a name so that its longest word fits: `--letters`. */
export const fitWords = (name: string) => ({
  '--letters': Math.max(...name.split(/[\s-]+/).map(lettersOf)),
});

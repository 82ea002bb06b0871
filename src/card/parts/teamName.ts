import type { TeamRef } from '../../domain/match/match';
import { teamLabel } from '../../domain/match/teamLabel';

/** How a card calls a team; "?" while a cup tie has none yet. */
export const teamName = (team: TeamRef | null | undefined): string => teamLabel(team) || '?';

/** Lets the style sheet size a name so that its longest word fits: `--letters`. */
export const fitWords = (name: string) => ({
  '--letters': Math.max(...name.split(/[\s-]+/).map(word => word.length)),
});

import type { Match } from '../../domain/match/match';
import { shortName } from '../../domain/match/shortName';
import { teamsIn } from '../../domain/match/teamsIn';

export interface ClubChoice {
  id: string;
  name: string;
  crest?: string;
}

/** Who plays in these matches, by name. */
export const clubsOfLeague = (matches: readonly Match[]): ClubChoice[] =>
  teamsIn(matches)
    .map(({ id, name, short, crest }) => ({
      id: String(id),
      name: shortName(name, short),
      crest: crest ?? undefined,
    }))
    .sort((a, b) => a.name.localeCompare(b.name));

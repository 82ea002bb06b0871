import type { Match } from '../../domain/match';
import { shortName } from '../../domain/shortName';

export interface ClubChoice {
  id: string;
  name: string;
  crest?: string;
}

/** Every club that plays in these matches, once, by name. */
export const clubsOfLeague = (matches: readonly Match[]): ClubChoice[] => {
  const clubs = new Map<string, ClubChoice>();
  for (const { id, name, short, crest } of matches.flatMap(({ homeTeam, awayTeam }) => [
    homeTeam,
    awayTeam,
  ])) {
    const key = String(id);
    if (!clubs.has(key)) {
      clubs.set(key, { id: key, name: shortName(name, short), crest: crest ?? undefined });
    }
  }
  return [...clubs.values()].sort((a, b) => a.name.localeCompare(b.name));
};

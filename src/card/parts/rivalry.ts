import type { Match } from '../../domain/match/match';
import {
  findDerby,
  type RivalryTheme,
  rivalryTheme,
  SPECIAL_MATCH_THEMES,
  specialMatch,
} from '../../domain/match/rivalries';

/** What a card of a derby or another special match wears. */
export interface Rivalry {
  isDerby: boolean;
  kind: string;
  name: string;
  tag: string;
  theme: RivalryTheme;
}

/** A derby wins over every other reason to dress up. */
export const rivalryOf = (match: Match): Rivalry | null => {
  const derby = findDerby(match);
  if (derby) {
    const { kind, name, tag } = derby;
    const theme = rivalryTheme(`${match.homeTeam.name} ${match.awayTeam.name}`);
    return { isDerby: true, kind, name, tag: tag || 'Derby bonus +0.5 PP', theme };
  }
  const special = specialMatch(match);
  return special && { isDerby: false, ...special, theme: SPECIAL_MATCH_THEMES[special.kind] };
};

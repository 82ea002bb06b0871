import type { CardScope } from '../../core/stores/cardStyleStore';
import type { CardStyle, CardStyleConfig } from '../../domain/app/cardStyles';
import { leagueById } from '../../domain/match/leagues';
import type { Match } from '../../domain/match/match';

/** Which cards a style is saved for. */
export const CARD_STYLE_SCOPES = [
  { scope: 'special', label: 'Special matches' },
  { scope: 'default', label: 'Every match' },
  { scope: 'leagues', label: 'This league' },
  { scope: 'matches', label: 'This match only' },
] as const satisfies readonly { scope: CardScope; label: string }[];

/** One place where a style is stored. */
export interface Place {
  scope: CardScope;
  /** The key of the league or the match. */
  key: string | null;
  /** What the save button and its answer call it. */
  phrase: string;
}

export const placeOf = (scope: CardScope, match: Match): Place => {
  switch (scope) {
    case 'special':
      return { scope, key: null, phrase: 'special matches (derbies and big games)' };
    case 'default':
      return { scope, key: null, phrase: 'every match card' };
    case 'leagues': {
      const league = leagueById(match.leagueId)?.name ?? 'league';
      return { scope, key: String(match.leagueId), phrase: `every ${league} card` };
    }
    case 'matches':
      return { scope, key: String(match.id), phrase: 'this match only' };
  }
};

export const storedAt = (config: CardStyleConfig, { scope, key }: Place): CardStyle | null =>
  scope === 'leagues' || scope === 'matches' ? (config[scope][key!] ?? null) : config[scope];

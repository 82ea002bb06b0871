/*
 * Turns a tally's player sums into a list of scorers, leaving out those with neither a goal nor an
 * assist and settling ties on goals by assists, then by name.
 */
import type { ScorerRow } from '../../../src/domain/clubs/footballRecords';
import type { Football } from '../football';
import type { Tally } from './tally';

/**
 * `goals` already includes the penalties, so the two must not be added up.
 */
type Row = Omit<ScorerRow, 'tally' | 'played' | 'assists'> & { played: number; assists: number };

/** Everybody who scored or gave the last pass, the best first. */
export const scorersOf = (football: Football, { players }: Tally): Row[] =>
  [...players.values()]
    .filter(({ goals, assists }) => goals + assists > 0)
    .map(({ player, clubId, played, goals, assists, penalties }) => ({
      playerId: player.id,
      name: player.name,
      teamId: clubId,
      teamName: football.club(clubId).short,
      played,
      goals,
      assists,
      penalties,
    }))
    .sort((a, b) => b.goals - a.goals || b.assists - a.assists || a.name.localeCompare(b.name));

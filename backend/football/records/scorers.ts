import type { ScorerRow } from '../../../src/domain/clubs/footballRecords';
import type { Fixture } from '../fixture';
import type { Football } from '../football';
import type { Footballer } from '../squads';
import { earlierRounds } from './earlierRounds';
import { isGoal } from './statistics';

type Row = Omit<ScorerRow, 'tally' | 'played' | 'assists'> & { played: number; assists: number };

/** Everybody who scored or gave the last pass, the best first. `sinceOpening` leaves the earlier rounds out. */
export const scorersOf = (
  football: Football,
  leagueId: number,
  finished: readonly Fixture[],
  sinceOpening = false,
): Row[] => {
  const rows = new Map<number, Row>();
  const earlier = sinceOpening ? [] : earlierRounds(football, leagueId);
  const games = new Map<number, number>();

  const rowOf = ({ id, name }: Footballer, clubId: number): Row => {
    const { id: teamId, short: teamName } = football.club(clubId);
    const row = rows.get(id) ?? {
      playerId: id,
      name,
      teamId,
      teamName,
      played: 0,
      goals: 0,
      assists: 0,
      penalties: 0,
    };
    rows.set(id, row);
    return row;
  };

  for (const [clubId, { sums, scorers }] of earlier) {
    games.set(clubId, sums.playedGames);
    for (const [player, own] of scorers) Object.assign(rowOf(player, clubId), own);
  }
  for (const fixture of finished) {
    for (const side of ['home', 'away'] as const) {
      games.set(fixture[side], (games.get(fixture[side]) ?? 0) + 1);
    }
    for (const { kind, side, who, other } of football.script(fixture).plays.filter(isGoal)) {
      if (kind === 'og') continue;
      const row = rowOf(who, fixture[side]);
      row.goals += 1;
      if (kind === 'pen') row.penalties += 1;
      if (other) rowOf(other, fixture[side]).assists += 1;
    }
  }
  return [...rows.values()]
    .map(row => ({ ...row, played: games.get(Number(row.teamId)) ?? 0 }))
    .sort((a, b) => b.goals - a.goals || b.assists - a.assists || a.name.localeCompare(b.name));
};

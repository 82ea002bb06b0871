import { lastWord } from '../../domain/base/lastWord';
import type { LineupPlayer, Lineups } from '../../domain/clubs/lineups';
import { foldTeamName } from '../../domain/match/foldTeamName';
import { SIDES, type Side } from '../../domain/match/match';

const SHORTEST_SURNAME = 3;

type Found = LineupPlayer & { side: Side };

const playersOf = (lineups: Lineups, side: Side): Found[] => {
  const { starters, subs } = lineups[side] ?? {};
  return [...(starters ?? []), ...(subs ?? [])].map(player => ({ ...player, side }));
};

/**
 * The player whom a name means, even one of an initial and a surname. When a side is given, only its own players
 * count: an opponent with the same surname is somebody else.
 */
export const findLineupPlayer = (
  lineups: Lineups | null | undefined,
  name: string | null | undefined,
  side?: Side | null,
): Found | null => {
  const wanted = foldTeamName(name);
  if (!lineups || !wanted) return null;
  const sides: readonly Side[] = side ? [side] : SIDES;
  const players = sides.flatMap(each => playersOf(lineups, each));
  const exact = players.find(player => foldTeamName(player.name) === wanted);
  const surname = lastWord(wanted);
  if (exact || surname.length < SHORTEST_SURNAME) return exact ?? null;
  return players.find(player => lastWord(foldTeamName(player.name)) === surname) ?? null;
};

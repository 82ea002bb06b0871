import { between, type Random, shuffled } from './random';
import { type Footballer, MATCH_SQUAD } from './squads';

/** The players who are there for a match. */
export interface TeamSheet {
  /** In the order of a squad's first eleven places, whoever fills them. */
  starters: readonly Footballer[];
  bench: readonly Footballer[];
}

const ELEVEN = 11;
const FEWEST_RESTED = 2;
const MOST_RESTED = 3;
/** The keeper and the striker are never rested. */
const RESTED_PLACES = [1, 2, 3, 4, 5, 6, 7, 8, 10];

/** The first eleven, except for two or three who sit on the bench; `missing` players are not there at all. */
export const teamSheet = (
  random: Random,
  squad: readonly Footballer[],
  missing: readonly Footballer[] = [],
): TeamSheet => {
  const rested = shuffled(random, RESTED_PLACES).slice(
    0,
    between(random, FEWEST_RESTED, MOST_RESTED),
  );
  const there = squad.slice(0, MATCH_SQUAD).filter(player => !missing.includes(player));
  const substitutes = there.filter(player => squad.indexOf(player) >= ELEVEN);
  const starters = squad.slice(0, ELEVEN).map((player, place) => {
    if (there.includes(player) && !rested.includes(place)) return player;
    const next = substitutes.findIndex(({ line }) => line === player.line);
    return substitutes.splice(Math.max(0, next), 1)[0]!;
  });
  return { starters, bench: there.filter(player => !starters.includes(player)) };
};

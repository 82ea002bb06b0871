import { aside, distance, fromHex, toHex } from './oklab';

/** The two colours of a crest, "#rrggbb": the one its club is known by, and the one beside it. */
export type CrestColors = readonly [main: string, second: string];

/** Two clubs that are closer than this look alike on one card. */
const ALIKE = 0.13;

/**
 * What two clubs wear side by side. The home side keeps its colour; a guest who looks like it comes in
 * the second one, as on the pitch.
 */
export const twoColors = (
  homeCrest: CrestColors,
  awayCrest: CrestColors,
): { home: string; away: string } => {
  const home = homeCrest[0];
  const ground = fromHex(home);
  const away = awayCrest.find(color => distance(fromHex(color), ground) >= ALIKE);
  return { home, away: away ?? toHex(aside(fromHex(awayCrest[0]))) };
};

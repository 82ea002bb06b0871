import { T } from '../../timings';

/** When the dealt tiles fly, in milliseconds from the start of the deal. They go round from the first seat. */

/** Until then, the tiles are shuffled. */
const PILE_MS = 800;
const GAP_MS = 42;
const FLIGHT_MS = 420;
/** A tile comes into view in the hand just before its flight is over. */
const EARLY_MS = 40;

export const takesOffAt = (index: number): number => PILE_MS + GAP_MS * index;
export const arrivesAt = (index: number): number => takesOffAt(index) + FLIGHT_MS;
export const dealtTileLandsAt = (index: number): number => arrivesAt(index) - EARLY_MS;

/** How long the hand shows tiles dropping in. */
export const DEAL_SHOWN_MS = T.deal + 1_500;

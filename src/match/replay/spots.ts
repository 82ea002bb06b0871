import { clamp } from '../../domain/base/clamp';
import type { Side } from '../../domain/match/match';

/**
 * A place on the pitch. `x` runs from the home goal line (0) to the away one (100), `y` from the top touchline
 * (0) to the bottom one (100); beyond 0 and 100 lie the nets. Home attacks towards 100.
 */
export interface Spot {
  x: number;
  y: number;
}

/** The direction in which a side attacks: 1 towards x = 100. */
export const attackSign = (side: Side): 1 | -1 => (side === 'home' ? 1 : -1);

export const goalLineOf = (side: Side): number => (side === 'home' ? 0 : 100);

/** Where the ball lies in a side's own net. */
export const netX = (side: Side): number => (side === 'home' ? -1.6 : 101.6);

/** On the pitch and off its edges, where a figure has room. */
export const onPitch = ({ x, y }: Spot): Spot => ({ x: clamp(x, 6, 94), y: clamp(y, 6, 94) });

/** The place that is `depth` from a side's own goal line, as a player of that side sees it. */
export const sideSpot = (side: Side, depth: number, lateral: number): Spot => {
  const [x, y] = side === 'home' ? [depth, lateral] : [100 - depth, 100 - lateral];
  return { x: clamp(x, 5, 95), y: clamp(y, 5, 95) };
};

/** Distances between figures are measured on a stage of this size; a figure takes up this much ground. In px. */
export const REFERENCE_STAGE = { width: 330, height: 214 };
const FOOTPRINT = { across: 26, deep: 22 };

/** How far apart two figures are: 1 means that they touch. */
export const figureGap = (a: Spot, b: Spot): number =>
  Math.hypot(
    ((a.x - b.x) * REFERENCE_STAGE.width) / 100 / FOOTPRINT.across,
    ((a.y - b.y) * REFERENCE_STAGE.height) / 100 / FOOTPRINT.deep,
  );

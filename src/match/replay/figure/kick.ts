import { clamp } from '../../../domain/base/clamp';
import { ANKLE_Y, type Joint, MIDDLE } from './skeleton';

/** The foot's path around the moment that it meets the ball: back and up, through the ball, on and up. */
const SWING: readonly (readonly [ms: number, ahead: number, up: number])[] = [
  [-150, -9, 5],
  [-70, -8, 7],
  [0, 0, 0],
  [80, 9, 6],
  [170, 8, 7],
  [300, 2, 1],
];
const TAKES_OVER_MS = 90;
/** From the ankle to the tip of the boot. */
export const BOOT = 4.4;

const STARTS = SWING[0]![0] - TAKES_OVER_MS;
const ENDS = SWING.at(-1)![0];

/**
 * The near ankle while somebody kicks; `since` counts from the moment that the ball leaves, `ball` is how far in
 * front of the player its near edge is then. A ball that goes backwards is swept there.
 */
export const kickingAnkle = (
  since: number,
  ball: number,
  goesAhead: boolean,
): { at: Joint; pull: number } | null => {
  if (since <= STARTS || since >= ENDS) return null;
  const next = Math.max(
    1,
    SWING.findIndex(([ms]) => ms > since),
  );
  const [from, to] = [SWING[next - 1]!, SWING[next]!];
  const part = clamp((since - from[0]) / (to[0] - from[0]), 0, 1);
  const mix = (place: 1 | 2) => from[place] + (to[place] - from[place]) * part;
  const pull = Math.min(1, (since - STARTS) / TAKES_OVER_MS, (ENDS - since) / TAKES_OVER_MS);
  const meets = MIDDLE + ball - BOOT;
  return { at: [meets + (goesAhead ? mix(1) : -mix(1)), ANKLE_Y - mix(2)], pull };
};

import { clamp } from '../../../domain/base/clamp';
import { actorAt } from '../scene';
import type { Spot } from '../spots';
import { withDetours } from './detours';
import type { Mover } from './movers';
import {
  cheers,
  DESPAIRS,
  dives,
  lies,
  mixRigs,
  type Rig,
  SHOWS_CARD,
  strides,
  WAITS,
} from './rig';

/** Nobody gets up to speed or turns in an instant: a place is the mean of what the keys say around that time. */
const EASE_MS = [-100, -50, 0, 50, 100];

export const spotOf = ({ actor, detours }: Mover, t: number): Spot => {
  const spot = { x: 0, y: 0 };
  for (const ms of EASE_MS) {
    const { x, y } = actorAt(actor, t + ms);
    spot.x += x / EASE_MS.length;
    spot.y += y / EASE_MS.length;
  }
  return withDetours(spot, detours, t);
};

/** Metres a second (on a pitch of 105 by 68) at which somebody runs flat out, as these scenes go. */
const FLAT_OUT = 14;

/** From standing still (0) to flat out (1). */
const effortAt = (mover: Mover, t: number): number => {
  const [from, to] = [spotOf(mover, t - 30), spotOf(mover, t + 30)];
  const metres = Math.hypot((to.x - from.x) * 1.05, (to.y - from.y) * 0.68);
  return clamp(metres / 0.06 / FLAT_OUT, 0, 1);
};

const DIVE_MS = 280;
const FALL_MS = 300;
/** Those who celebrate with the scorer jump a little later. */
const LATER_MS = 190;

const rigIn = (
  mover: Mover,
  { pose, t: began }: Mover['poses'][number],
  t: number,
  ends: number,
): Rig => {
  const { role } = mover.actor;
  // A keeper falls into the picture, not into the goal.
  const side = actorAt(mover.actor, t).face;
  const since = t - began;
  switch (pose) {
    case 'celebrate':
      return cheers(t - ends - (role === 'scorer' ? 0 : LATER_MS));
    case 'sad': {
      const { shoulder, elbow, farShoulder, farElbow, sink, nod } = DESPAIRS;
      const walks = strides(t + mover.ahead, effortAt(mover, t));
      return { ...walks, shoulder, elbow, farShoulder, farElbow, sink, nod };
    }
    case 'ref':
      return SHOWS_CARD;
    case 'dive':
      return dives(side, 1 - (1 - clamp(since / DIVE_MS, 0, 1)) ** 2);
    case 'down':
      return lies(side, clamp(since / FALL_MS, 0, 1) ** 2);
    default:
      return mixRigs(
        role === 'keeper' ? WAITS : strides(t, 0),
        strides(t + mover.ahead, 1),
        effortAt(mover, t),
      );
  }
};

/** How long the change from one posture to the next takes. */
const CHANGE_MS = 130;

/** Somebody's posture; at the scene's end, `ends`, a jump is at its highest. */
export const rigAt = (mover: Mover, t: number, ends: number): Rig => {
  const { poses } = mover;
  const place = Math.max(
    0,
    poses.findLastIndex(pose => pose.t <= t),
  );
  const now = poses[place]!;
  const before = poses[place - 1];
  const rig = rigIn(mover, now, t, ends);
  const part = (t - now.t) / CHANGE_MS;
  // A fall simply continues the dive.
  if (!before || part >= 1 || now.pose === 'down') return rig;
  return mixRigs(rigIn(mover, before, t, ends), rig, part);
};

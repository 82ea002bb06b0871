import type { ActorSample } from '../sample';
import { actorAt, type Facing } from '../scene';
import { kickingAnkle } from './kick';
import { rigAt, spotOf } from './movement';
import type { Mover } from './movers';
import { KICKS, mixRigs } from './rig';
import { type Skeleton, skeletonOf } from './skeleton';

/** A player as drawn at one moment. */
export type Figure = Omit<ActorSample, 'pose' | 'lean'> & {
  bones: Skeleton;
  /** Degrees, clockwise on the screen. */
  fall: number;
  nod: number;
  sink: number;
};

/** `ballGap`: from the player's middle to the near edge of a ball at the feet, in units of the body box. */
export const figureAt = (mover: Mover, t: number, ends: number, ballGap: number): Figure => {
  const { id, role, name, img, kit } = mover.actor;
  const face: Facing = actorAt(mover.actor, t).face;
  let rig = rigAt(mover, t, ends);
  let ankle: ReturnType<typeof kickingAnkle> = null;
  for (const kick of mover.kicks) ankle ??= kickingAnkle(t - kick.t, ballGap, kick.goesAhead);
  if (ankle) rig = mixRigs(rig, KICKS, ankle.pull);
  const { fall, nod, sink } = rig;
  const bones = skeletonOf(rig, ankle);
  return { id, role, name, img, kit, face, ...spotOf(mover, t), bones, fall, nod, sink };
};

import type { Rig } from './rig';

/**
 * A place in the figure's body box, 32 wide and 40 high: x towards the figure's front, y down.
 * The middle lies at 16, the ground at 40.
 */
export type Joint = readonly [x: number, y: number];
type Limb = readonly [Joint, Joint, Joint];

/** The figure's bones, ready to be drawn as thick lines. */
export interface Skeleton {
  leg: Limb;
  farLeg: Limb;
  arm: Limb;
  farArm: Limb;
  /** Where the chest is, and half its width. */
  chest: { x: number; half: number };
  /** How high all this is to be drawn above its place. */
  lift: number;
}

export const MIDDLE = 16;
/** Where an ankle is when the boot stands on the ground. */
export const ANKLE_Y = 37;

/** Half the distance between two limbs, seen from the front and from the side. */
const HIPS = { y: 27, front: 4, side: 1.6 };
const SHOULDERS = { y: 10, front: 8.4, side: 4.6 };
const CHEST = { front: 7, side: 5.8 };
const LEG_BONE = 5.9;
const ARM_BONE = 5.5;

const RADIANS = Math.PI / 180;

const along = ([x, y]: Joint, length: number, angle: number): Joint => [
  x + length * Math.sin(angle * RADIANS),
  y + length * Math.cos(angle * RADIANS),
];

/** Two bones of one length; `bend` turns the second one further. */
const limb = (root: Joint, bone: number, angle: number, bend: number): Limb => {
  const middle = along(root, bone, angle);
  return [root, middle, along(middle, bone, angle + bend)];
};

/** The leg whose ankle is to be at a certain place, its knee to the front. */
const legTo = (hip: Joint, [x, y]: Joint): Limb => {
  const [dx, dy] = [x - hip[0], y - hip[1]];
  const reach = Math.min(Math.hypot(dx, dy), 2 * LEG_BONE);
  const towards = Math.atan2(dx, dy) / RADIANS;
  const opens = Math.acos(reach / 2 / LEG_BONE) / RADIANS;
  return limb(hip, LEG_BONE, towards + opens, -2 * opens);
};

/** `ankle`: where the near one has to be, and how strictly, from 0 to 1. */
export const skeletonOf = (rig: Rig, ankle?: { at: Joint; pull: number } | null): Skeleton => {
  const wide = ({ front, side }: { front: number; side: number }) =>
    front + (side - front) * rig.turn;
  const hip: Joint = [MIDDLE - wide(HIPS), HIPS.y];
  const freeLeg = limb(hip, LEG_BONE, rig.hip, -rig.knee);
  const farLeg = limb([MIDDLE + wide(HIPS), HIPS.y], LEG_BONE, rig.farHip, -rig.farKnee);

  // Whatever the legs do, the foot that carries the body is on the ground.
  const carries = Math.max(farLeg[2][1], ankle ? 0 : freeLeg[2][1]);
  const lift = rig.lift + carries - ANKLE_Y;

  const chest = MIDDLE + 12 * Math.sin(rig.bend * RADIANS);
  const [free, at = free, pull = 0] = [freeLeg[2], ankle?.at, ankle?.pull];
  const wanted: Joint = [
    free[0] + (at[0] - free[0]) * pull,
    Math.min(ANKLE_Y + lift, free[1] + (at[1] + lift - free[1]) * pull),
  ];
  return {
    leg: ankle ? legTo(hip, wanted) : freeLeg,
    farLeg,
    arm: limb([chest - wide(SHOULDERS), SHOULDERS.y], ARM_BONE, rig.shoulder, rig.elbow),
    farArm: limb([chest + wide(SHOULDERS), SHOULDERS.y], ARM_BONE, rig.farShoulder, rig.farElbow),
    chest: { x: chest, half: wide(CHEST) },
    lift,
  };
};

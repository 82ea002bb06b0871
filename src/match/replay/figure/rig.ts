/**
 * How a figure holds itself, in degrees and in units of its body box (32 wide, 40 high, feet at the bottom),
 * as if it faced right. A limb that hangs down is at 0; forward is positive.
 */
export interface Rig {
  /** Hip and knee of the leg nearer to the viewer, then of the other one. */
  hip: number;
  knee: number;
  farHip: number;
  farKnee: number;
  /** Shoulder and elbow, the same way. */
  shoulder: number;
  elbow: number;
  farShoulder: number;
  farElbow: number;
  /** 0 shows the chest, 1 the side. */
  turn: number;
  /** Of the whole body, to the front. */
  bend: number;
  /** Of the whole body on the screen, clockwise, whichever way it faces. */
  fall: number;
  /** Height above the ground. */
  lift: number;
  /** Of the head: how far it sinks, and how far it tilts. */
  sink: number;
  nod: number;
}

const STANDS: Rig = {
  hip: 2,
  knee: 4,
  farHip: -2,
  farKnee: 2,
  shoulder: 6,
  elbow: 14,
  farShoulder: -6,
  farElbow: 10,
  turn: 0,
  bend: 0,
  fall: 0,
  lift: 0,
  sink: 0,
  nod: 0,
};

const STRIDE_MS = 340;
const FULL_TURN = 2 * Math.PI;

/** One leg through a stride: on the ground it goes back straight, in the air it comes forward bent. */
const legAt = (phase: number): [hip: number, knee: number] => {
  const swing = Math.cos(phase * FULL_TURN);
  const inAir = Math.max(0, -Math.sin(phase * FULL_TURN));
  return [6 + 42 * swing, 10 + 78 * inAir ** 1.4];
};

/** Running, from standing still (0) to flat out (1). */
export const strides = (t: number, effort: number): Rig => {
  const phase = (t / STRIDE_MS) % 1;
  const [hip, knee] = legAt(phase);
  const [farHip, farKnee] = legAt((phase + 0.5) % 1);
  const pump = 44 * Math.cos(phase * FULL_TURN);
  const runs: Rig = {
    ...STANDS,
    hip,
    knee,
    farHip,
    farKnee,
    shoulder: -pump,
    elbow: 82,
    farShoulder: pump,
    farElbow: 82,
    turn: 1,
    bend: 9,
    lift: 1.1 * (1 + Math.cos(2 * phase * FULL_TURN + 2.4)),
  };
  return mixRigs(STANDS, runs, effort);
};

export const mixRigs = (from: Rig, to: Rig, part: number): Rig => {
  if (part <= 0) return from;
  if (part >= 1) return to;
  const mixed = { ...to };
  for (const joint of Object.keys(to) as (keyof Rig)[]) {
    mixed[joint] = from[joint] + (to[joint] - from[joint]) * part;
  }
  return mixed;
};

const JUMP_MS = 520;

/** Both arms up and a jump, which is at its highest at `elapsed` 0. */
export const cheers = (elapsed: number): Rig => {
  const phase = (((elapsed / JUMP_MS + 0.5) % 1) + 1) % 1;
  const height = 4 * phase * (1 - phase);
  return {
    ...STANDS,
    hip: -4 + 14 * height,
    knee: 8 + 44 * height,
    farHip: 2 - 10 * height,
    farKnee: 8 + 26 * height,
    shoulder: -158,
    elbow: -14,
    farShoulder: 158,
    farElbow: 14,
    lift: 11 * height,
  };
};

/** Hands on the head. */
export const DESPAIRS: Rig = {
  ...STANDS,
  shoulder: -138,
  elbow: -88,
  farShoulder: 138,
  farElbow: 88,
  sink: 2,
  nod: 8,
};

/** A keeper who waits for the shot. */
export const WAITS: Rig = {
  ...STANDS,
  hip: -24,
  knee: -30,
  farHip: 24,
  farKnee: 30,
  shoulder: -52,
  elbow: -30,
  farShoulder: 52,
  farElbow: 30,
};

/** Around a kick: from the side, the arms out for balance. */
export const KICKS: Rig = {
  ...STANDS,
  farHip: -6,
  farKnee: 10,
  shoulder: -62,
  elbow: 18,
  farShoulder: 54,
  farElbow: 26,
  turn: 1,
  bend: -5,
};

export const SHOWS_CARD: Rig = { ...STANDS, farShoulder: 164, farElbow: 6 };

/** A keeper in the air, arms towards the ball, then on the ground; `side` 1 falls to the right. */
export const dives = (side: number, part: number): Rig => ({
  ...STANDS,
  hip: -14,
  knee: 18,
  farHip: 16,
  farKnee: 30,
  shoulder: -150,
  elbow: 0,
  farShoulder: 150,
  farElbow: 0,
  fall: side * 26 * part,
  lift: 9 * part,
});

export const lies = (side: number, part: number): Rig => ({
  ...dives(side, 1),
  hip: -4,
  knee: 26,
  shoulder: -150,
  farShoulder: 150,
  fall: side * (26 + 58 * part),
  lift: 9 - 12 * part,
});

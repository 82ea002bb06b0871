import type { Side } from '../../domain/match/match';
import { kitFor, type ReplayKit, type ReplayKits } from './kits';
import type { Spot } from './spots';
import type { ReplayCue } from './storyboard';

/** A timed scene; all times are milliseconds from its start. */

export type ActorRole = 'card' | 'ref' | 'scorer' | 'assist' | 'keeper' | 'def' | 'mate';
export type Pose = 'idle' | 'run' | 'kick' | 'celebrate' | 'sad' | 'dive' | 'down' | 'ref';
/** 1 looks towards larger x. */
export type Facing = 1 | -1;

export interface ActorKey extends Spot {
  t: number;
  /** Holds until the next key; without one the speed decides. */
  pose?: Pose;
  face: Facing;
  /** The side to which a keeper falls. */
  lean?: Facing;
}
/** A key as the scenes write it: the facing may follow from the movement. */
export type PlannedKey = Omit<ActorKey, 'face'> & { face?: Facing };

export interface ActorIdentity {
  name: string | null;
  img: string | null;
  side: Side | 'ref';
}

export interface ReplayActor extends ActorIdentity {
  id: string;
  role: ActorRole;
  kit: ReplayKit;
  keys: ActorKey[];
}
/** An actor who is not dressed yet. */
type BareActor = Omit<ReplayActor, 'kit'>;

export type BallKey = {
  t: number;
  /** Height of the flight that starts here. */
  arc?: number;
} & (Spot | { at: string });

export interface ReplayPass {
  t0: number;
  t1: number;
  from: { id: string; t: number };
  to: { id: string; t: number };
}

export type ReplayEvent = { t: number } & (
  | { type: 'pass' | 'shot' | 'whistle' }
  | { type: 'net'; x: number; y: number }
  | { type: 'confetti'; x: number; y: number; colors: string[] }
  | { type: 'card'; color: string; at: Spot }
);

export interface ReplayCaption {
  t: number;
  text: string;
  sfx?: ReplayCue;
}

export interface ReplayScene {
  kind: 'card' | 'goal';
  own: boolean;
  pen?: boolean;
  duration: number;
  /** The side that the goal counts for. */
  attack: Side | null;
  actors: ReplayActor[];
  ball: BallKey[] | null;
  passes: ReplayPass[];
  events: ReplayEvent[];
  captions: ReplayCaption[];
  goal: (Spot & { side: Side }) | null;
  /** When the ball enters the net, and how far across. */
  net: number | null;
  shotY?: number;
}

export interface ActorState extends Spot {
  pose: Pose;
  face: Facing;
  lean?: Facing | undefined;
}

/** Pitch percent a second from which a movement is a run. */
export const RUN_SPEED = 7;
/** How far in front of a player a ball at the feet lies. */
export const BALL_AHEAD = 2.2;
/** A shorter move along the pitch turns nobody round. */
const TURNS_FROM = 0.4;

const toHundredths = (value: number): number => Math.round(value * 100) / 100;

export const replayActor = (
  id: string,
  role: ActorRole,
  who: Partial<ActorIdentity> & Pick<ActorIdentity, 'side'>,
  keys: readonly PlannedKey[],
  firstFacing: Facing,
): BareActor => {
  let face = firstFacing;
  const faced = keys.map((key, place): ActorKey => {
    const way = (keys[place + 1]?.x ?? key.x) - key.x;
    if (key.face) face = key.face;
    else if (Math.abs(way) > TURNS_FROM) face = way > 0 ? 1 : -1;
    return { ...key, x: toHundredths(key.x), y: toHundredths(key.y), face };
  });
  return { id, role, name: who.name ?? null, img: who.img ?? null, side: who.side, keys: faced };
};

export const castActor = (
  actor: BareActor,
  role: ActorRole,
  kits: ReplayKits,
  extra: Partial<ReplayActor> = {},
): ReplayActor => ({ ...actor, role, kit: kitFor(kits, role, actor.side), ...extra });

const between = (from: number, to: number, part: number): number => from + (to - from) * part;

/** The last key that has begun by this time, and the one after it. */
const segmentAt = <K extends { t: number }>(keys: readonly K[], t: number): [K, K | undefined] => {
  let place = 0;
  while (keys[place + 1] && keys[place + 1]!.t <= t) place++;
  return [keys[place]!, keys[place + 1]];
};

export const actorAt = ({ keys }: Pick<ReplayActor, 'keys'>, t: number): ActorState => {
  if (!keys.length) return { x: 50, y: 50, pose: 'idle', face: 1 };
  const [from, to] = segmentAt(keys, t);
  if (!to || t <= from.t) {
    return { x: from.x, y: from.y, pose: from.pose ?? 'idle', face: from.face, lean: from.lean };
  }
  const lasts = to.t - from.t;
  const part = (t - from.t) / lasts;
  const speed = (Math.hypot(to.x - from.x, to.y - from.y) / lasts) * 1000;
  return {
    x: between(from.x, to.x, part),
    y: between(from.y, to.y, part),
    pose: from.pose ?? (speed > RUN_SPEED ? 'run' : 'idle'),
    face: from.face,
    lean: from.lean ?? to.lean,
  };
};

const NOBODY: ActorState = { x: 50, y: 50, pose: 'idle', face: 1 };

const ballKeyAt = (scene: Pick<ReplayScene, 'actors'>, key: BallKey, t: number): Spot => {
  if (!('at' in key)) return { x: key.x, y: key.y };
  const actor = scene.actors.find(({ id }) => id === key.at);
  const { x, y, face } = actor ? actorAt(actor, t) : NOBODY;
  return { x: x + face * BALL_AHEAD, y };
};

/** Where the ball is, and how high it flies. */
export const ballAt = (
  scene: Pick<ReplayScene, 'actors' | 'ball'>,
  t: number,
): (Spot & { h: number }) | null => {
  if (!scene.ball?.length) return null;
  const [from, to] = segmentAt(scene.ball, t);
  if (!to) return { ...ballKeyAt(scene, from, from.t), h: 0 };
  if (t <= from.t && from === scene.ball[0]) return { ...ballKeyAt(scene, from, t), h: 0 };
  if ('at' in from && 'at' in to && from.at === to.at)
    return { ...ballKeyAt(scene, from, t), h: 0 };

  const part = (t - from.t) / (to.t - from.t);
  const left = ballKeyAt(scene, from, from.t);
  const arrives = ballKeyAt(scene, to, to.t);
  return {
    x: between(left.x, arrives.x, part),
    y: between(left.y, arrives.y, part),
    h: 4 * (from.arc ?? 0) * part * (1 - part),
  };
};

import { clamp } from '../../../domain/base/clamp';
import {
  type ActorKey,
  type ActorRole,
  actorAt,
  type ReplayActor,
  type ReplayScene,
} from '../scene';
import { figureGap, onPitch, REFERENCE_STAGE, type Spot } from '../spots';

type Span = readonly [from: number, to: number];

/** A step away from somebody's place in the keys: it comes, and may go again. */
export interface Detour {
  way: Spot;
  comes: Span;
  goes?: Span;
}

/** The distance between two figures at which neither hides the other's face. */
const ROOM = 1.4;

/** From 0 to 1 between two times, gently at both ends. */
const ramp = (t: number, [from, to]: Span): number => {
  const part = clamp((t - from) / (to - from), 0, 1);
  return part * part * (3 - 2 * part);
};

export const withDetours = ({ x, y }: Spot, detours: readonly Detour[], t: number): Spot => {
  const spot = { x, y };
  for (const { way, comes, goes } of detours) {
    const part = ramp(t, comes) - (goes ? ramp(t, goes) : 0);
    spot.x += way.x * part;
    spot.y += way.y * part;
  }
  return spot;
};

const CHEERING: readonly ActorRole[] = ['scorer', 'assist'];
/** px of the reference stage in a percent of the pitch. */
const PX = { x: REFERENCE_STAGE.width / 100, y: REFERENCE_STAGE.height / 100 };
/** How far somebody may swerve, in these px; to the left is positive. */
const SWERVES = [0, 14, -14, 28, -28, 42, -42, 56, -56];
/** What a px costs: nobody swerves unless it uncovers at least a glimpse of a face. */
const STRAIGHT = 0.01;
const LOOKS_EVERY_MS = 50;

/** Players who celebrate run round anybody who is in their way to the corner. */
const runsRound = (
  actor: ReplayActor,
  others: readonly ReplayActor[],
  detours: ReadonlyMap<string, Detour[]>,
): Detour[] => {
  const [leaves, arrives] = actor.keys.slice(-3);
  if (!leaves || !arrives) return [];
  const along = { x: (arrives.x - leaves.x) * PX.x, y: (arrives.y - leaves.y) * PX.y };
  const far = Math.hypot(along.x, along.y) || 1;
  const middle = (leaves.t + arrives.t) / 2;
  const swerve = (by: number): Detour => ({
    way: { x: (along.y / far / PX.x) * by, y: (-along.x / far / PX.y) * by },
    comes: [leaves.t, middle],
    goes: [middle, arrives.t],
  });
  const costOf = (by: number): number => {
    let cost = Math.abs(by) * STRAIGHT;
    for (let t = leaves.t; t <= arrives.t; t += LOOKS_EVERY_MS) {
      const spot = withDetours(actorAt(actor, t), [swerve(by)], t);
      for (const other of others) {
        const theirs = withDetours(actorAt(other, t), detours.get(other.id)!, t);
        cost += Math.max(0, ROOM - figureGap(spot, theirs));
      }
    }
    return cost;
  };
  const costs = SWERVES.map(costOf);
  const best = SWERVES[costs.indexOf(Math.min(...costs))]!;
  return best ? [swerve(best)] : [];
};

const ASIDE: readonly Spot[] = [
  { x: 11, y: 0 },
  { x: -11, y: 0 },
  { x: 0, y: 18 },
  { x: 0, y: -18 },
  { x: 14, y: 14 },
  { x: -14, y: 14 },
];
/** After the ball is in the net. */
const LEAVES_MS = { from: 200, to: 1000 };

/** A defender does not stay where the scorer comes to celebrate; `ends` is where everybody is at the end. */
const leavesRoom = (
  { net }: ReplayScene,
  { id, role }: ReplayActor,
  ends: Map<string, Spot>,
): Detour[] => {
  if (role !== 'def' || net === null) return [];
  const stays = ends.get(id)!;
  const others = [...ends].flatMap(([other, spot]) => (other === id ? [] : [spot]));
  const isNear = (spot: Spot) => (other: Spot) => figureGap(spot, other) < ROOM;
  const crowd = others.filter(isNear(stays));
  if (!crowd.length) return [];
  const free = ASIDE.map(({ x, y }) => onPitch({ x: stays.x + x, y: stays.y + y })).filter(
    spot => !others.some(isNear(spot)),
  );
  // Away from them, and never across their path.
  const isAway = (spot: Spot): boolean =>
    crowd.every(
      ({ x, y }) => (spot.x - stays.x) * (x - stays.x) + (spot.y - stays.y) * (y - stays.y) <= 0,
    );
  const aside = free.find(isAway) ?? free[0];
  if (!aside) return [];
  ends.set(id, aside);
  const way = { x: aside.x - stays.x, y: aside.y - stays.y };
  return [{ way, comes: [net + LEAVES_MS.from, net + LEAVES_MS.to] }];
};

/** Somebody who stands here has their face in front of a keeper's who lies on the ground. */
const beforeFallen = ({ x, y, face }: ActorKey): Spot => ({ x: x + face * 8, y: y + 14 });

/** The detours that actors make for each other once the ball is in, by the actors' ids. */
export const detoursIn = (scene: ReplayScene): Map<string, Detour[]> => {
  const { actors } = scene;
  const ends = new Map<string, Spot>(actors.map(({ id, keys }) => [id, keys.at(-1)!]));
  const fallen = actors.map(({ keys }) => keys.at(-1)!).find(({ pose }) => pose === 'down');
  if (fallen) ends.set('fallen', beforeFallen(fallen));
  const detours = new Map(actors.map(actor => [actor.id, leavesRoom(scene, actor, ends)]));
  for (const actor of actors) {
    if (!CHEERING.includes(actor.role)) continue;
    const others = actors.filter(other => other !== actor);
    detours.set(actor.id, runsRound(actor, others, detours));
  }
  return detours;
};

/*
 * Keeps figures from standing on each other by shifting a player's whole path, not single moments
 * of it. Offsets are tried in order until one leaves enough room; if none does, the best one found
 * is kept. Choosing and measuring share the same gap, taken every 100 ms up to the net event, so a
 * meeting after the goal isn't noticed.
 */
import { type ActorRole, actorAt, type ReplayActor, type ReplayScene } from './scene';
import { figureGap, onPitch } from './spots';

/** Where else somebody may stand, the nearest first. */
const STEPS_ASIDE: readonly [along: number, across: number][] = [
  [0, 0],
  [0, 9],
  [0, -9],
  [-4, 0],
  [4, 0],
  [0, 18],
  [0, -18],
  [-4, 12],
  [4, -12],
  [-5, 20],
  [5, -20],
  [0, 27],
  [0, -27],
];
const ROOM_ENOUGH = 1.15;
/** Each further step has to be worth it. */
const BETTER_BY = 0.02;
const SAMPLE_MS = 100;

/**
 * A net event at 1780 gives 18 times, from 0 to 1700.
 */
const sampleTimes = ({ net, duration }: ReplayScene): number[] =>
  Array.from({ length: Math.floor((net ?? duration) / SAMPLE_MS) + 1 }, (_, n) => n * SAMPLE_MS);

const closeness = (actor: ReplayActor, others: ReplayActor[], times: number[]): number =>
  Math.min(
    ...times.flatMap(t => others.map(other => figureGap(actorAt(actor, t), actorAt(other, t)))),
  );

const stepAside = (actor: ReplayActor, along: number, across: number): ReplayActor => ({
  ...actor,
  keys: actor.keys.map(key => ({
    ...key,
    ...onPitch({ x: key.x + along, y: key.y + across }),
  })),
});

const roomiest = (actor: ReplayActor, others: ReplayActor[], times: number[]): ReplayActor => {
  let best = actor;
  let widest = Number.NEGATIVE_INFINITY;
  for (const [along, across] of STEPS_ASIDE) {
    const candidate = stepAside(actor, along, across);
    const gap = closeness(candidate, others, times);
    // With a widest gap of 0.80 so far, 0.81 is passed over and 0.83 taken. The first candidate
    // gets through because widest starts at minus infinity.
    if (gap < ROOM_ENOUGH && gap <= widest + BETTER_BY) continue;
    best = candidate;
    widest = gap;
    if (gap >= ROOM_ENOUGH) break;
  }
  return best;
};

/** Moves the scene's defenders and team-mate so that no figure stands on another. */
export const spreadReplayActors = (scene: ReplayScene): ReplayScene => {
  const times = sampleTimes(scene);
  for (const [place, actor] of scene.actors.entries()) {
    if (actor.role !== 'def' && actor.role !== 'mate') continue;
    const others = scene.actors.filter(other => other !== actor && other.role !== 'ref');
    // Written back into the caller's scene at once, so the next actor is measured against this new
    // path.
    scene.actors[place] = roomiest(actor, others, times);
  }
  return scene;
};

/** The nearest that two figures come to each other before the ball is in the net. */
export const minActorGap = (
  scene: ReplayScene,
  excluded: readonly ActorRole[] = ['ref'],
): number => {
  const counted = scene.actors.filter(({ role }) => !excluded.includes(role));
  const gaps = counted.flatMap((actor, place) => {
    // Each pair is measured once; with fewer than two figures the result is Infinity.
    const later = counted.slice(place + 1);
    return later.length ? [closeness(actor, later, sampleTimes(scene))] : [];
  });
  return Math.min(...gaps);
};

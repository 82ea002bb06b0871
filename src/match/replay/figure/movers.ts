import {
  actorAt,
  BALL_AHEAD,
  ballAt,
  type Pose,
  type ReplayActor,
  type ReplayScene,
} from '../scene';
import type { Spot } from '../spots';
import { type Detour, detoursIn } from './detours';

/**
 * What the drawing needs beyond a scene's keys. They say where players are and what they do; here they run up to the
 * ball, meet it with the foot at the very moment that it leaves, and make way for those who celebrate.
 */

/** A moment at which a ball leaves somebody's foot. */
export interface Kick {
  t: number;
  /** Whether the ball goes the way that the player faces. */
  goesAhead: boolean;
}

export interface Mover {
  actor: ReplayActor;
  /** What the player does, each from its time on. */
  poses: { t: number; pose: Pose }[];
  kicks: Kick[];
  detours: Detour[];
  /** How many ms the stride is ahead of the others': nobody runs in step. */
  ahead: number;
}

const isSame = (a: Spot, b: Spot): boolean => a.x === b.x && a.y === b.y;

/** Running and standing are one pose, told apart by speed. Celebrating starts on arrival, a dive at the first step. */
const posesOf = ({ keys }: ReplayActor): Mover['poses'] => {
  const poses: Mover['poses'] = [];
  for (const [place, key] of keys.entries()) {
    const next = keys[place + 1];
    let pose = key.pose ?? 'idle';
    if (pose === 'run' || pose === 'kick') pose = 'idle';
    if (next?.pose === 'celebrate' && isSame(key, next)) pose = 'celebrate';
    if (next?.pose === 'dive' && !isSame(key, next)) pose = 'dive';
    if (poses.at(-1)?.pose !== pose) poses.push({ t: key.t, pose });
  }
  return poses;
};

const RUN_UP = { before: 380, stays: 700, returns: 900 };

/** The moments at which this player kicks the ball, and the run-up to one that isn't at the feet. */
const kicksOf = (scene: ReplayScene, actor: ReplayActor): { kicks: Kick[]; runUps: Detour[] } => {
  const shot = scene.events.find(({ type }) => type === 'shot')?.t;
  const kicks: Kick[] = [];
  const runUps: Detour[] = [];
  for (const [place, key] of (scene.ball ?? []).entries()) {
    const next = scene.ball![place + 1];
    const by = 'at' in key ? key.at : key.t === shot && 'scorer';
    if (!next || by !== actor.id || ('at' in next && next.at === by)) continue;
    const { t } = key;
    const ball = ballAt(scene, t)!;
    const { x, y, face } = actorAt(actor, t);
    kicks.push({ t, goesAhead: (ballAt(scene, next.t)!.x - ball.x) * face > 0 });
    const way = { x: ball.x - face * BALL_AHEAD - x, y: ball.y - y };
    if (Math.abs(way.x) < 0.01) continue;
    const leaves = t + RUN_UP.stays;
    runUps.push({ way, comes: [t - RUN_UP.before, t], goes: [leaves, leaves + RUN_UP.returns] });
  }
  return { kicks, runUps };
};

const OUT_OF_STEP_MS = 130;

export const moversOf = (scene: ReplayScene): Mover[] => {
  const detours = detoursIn(scene);
  return scene.actors.map((actor, place) => {
    const { kicks, runUps } = kicksOf(scene, actor);
    return {
      actor,
      poses: posesOf(actor),
      kicks,
      detours: [...runUps, ...detours.get(actor.id)!],
      ahead: place * OUT_OF_STEP_MS,
    };
  });
};

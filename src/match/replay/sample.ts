/*
 * Turns a timed scene and a clock time into one plain picture: where everybody stands, the ball
 * with its trail, and how far each effect has run. The code here remembers nothing between calls,
 * so the clock may jump backwards or skip. The time is clamped once, and small helpers then look
 * up the first event of a type or the pass under way. Sounds are read from the captions
 * separately, over a stretch of time instead of at one moment.
 */
import { clamp } from '../../domain/base/clamp';
import { CONFETTI_MS, type ConfettiPiece, confettiAt } from './confetti';
import {
  type ActorState,
  actorAt,
  ballAt,
  type ReplayActor,
  type ReplayEvent,
  type ReplayScene,
} from './scene';
import type { Spot } from './spots';
import type { ReplayCue } from './storyboard';

export const SHAKE_MS = 450;
export const RIPPLE_MS = 900;
/** The ghosts that follow the ball while it flies. */
export const TRAIL = { ghosts: 6, apartMs: 35 };
const CARD_RISES_MS = 350;

export type ActorSample = Pick<ReplayActor, 'id' | 'role' | 'name' | 'img' | 'kit'> & ActorState;

/** What the scene looks like at one time. */
export interface ReplaySample {
  t: number;
  /** Those further up the screen come first. */
  actors: ActorSample[];
  ball: (Spot & { h: number }) | null;
  trail: (Spot & { h: number; a: number })[];
  /** `p`: progress from 0 to 1, here and below. */
  ripple: (Spot & { p: number }) | null;
  shake: { dx: number; dy: number };
  confetti: ConfettiPiece[];
  pass: { from: Spot; to: Spot; a: number } | null;
  card: (Spot & { color: string; p: number }) | null;
  caption: string;
  goal: boolean;
  own: boolean;
  done: boolean;
}

const eventOf = <T extends ReplayEvent['type']>(
  scene: ReplayScene,
  type: T,
): (ReplayEvent & { type: T }) | undefined =>
  scene.events.find((event): event is ReplayEvent & { type: T } => event.type === type);

/**
 * A pass leaves ghosts from 60 ms after its start until it arrives, a shot from its start until 60
 * ms after the net event. Without both a shot and a net event only the passes count.
 */
const inFlight = (scene: ReplayScene, t: number): boolean => {
  const [shot, net] = [eventOf(scene, 'shot'), eventOf(scene, 'net')];
  if (shot && net && t >= shot.t && t <= net.t + 60) return true;
  return scene.passes.some(pass => t >= pass.t0 + 60 && t <= pass.t1);
};

const trailAt = (scene: ReplayScene, t: number): ReplaySample['trail'] =>
  Array.from({ length: TRAIL.ghosts }, (_, place) => {
    const k = place + 1;
    // Ghost k is the ball 35 * k ms ago, held at 0 near the start; opacity falls from 0.47 to
    // 0.07. The caller has checked for a ball, and whether there is one doesn't depend on the
    // time.
    return { ...ballAt(scene, Math.max(0, t - TRAIL.apartMs * k))!, a: 0.55 - 0.08 * k };
  });

/** The whole picture shakes when the ball hits the net, then settles. */
const shakeAt = (since: number): ReplaySample['shake'] => {
  // A scene without a net event arrives here as -1 and stays still.
  if (since < 0 || since >= SHAKE_MS) return { dx: 0, dy: 0 };
  const part = since / SHAKE_MS;
  return {
    dx: Math.sin(38 * part) * (1 - part),
    dy: Math.cos(31 * part) * (1 - part) * 0.7,
  };
};

const burstAt = (scene: ReplayScene, t: number): ConfettiPiece[] => {
  const burst = eventOf(scene, 'confetti');
  if (!burst) return [];
  // A late burst gets only what is left of the scene as its life, so a finished scene holds no
  // pieces.
  const life = Math.min(CONFETTI_MS, scene.duration - burst.t);
  const since = t - burst.t;
  return since >= 0 && since < life ? confettiAt(since, burst, undefined, life) : [];
};

const spotAt = (scene: ReplayScene, { id, t }: { id: string; t: number }): Spot => {
  // An id that nobody has yields the middle of the pitch, which actorAt gives for an empty list of
  // keys.
  const { x, y } = actorAt(scene.actors.find(actor => actor.id === id) ?? { keys: [] }, t);
  return { x, y };
};

const passAt = (scene: ReplayScene, t: number): ReplaySample['pass'] => {
  // Opacity rises over the first 120 ms and falls over the last 340 ms to 0.15 on arrival. Both
  // ends stay fixed, taken at the pass's own times and not at t.
  const pass = scene.passes.find(({ t0, t1 }) => t >= t0 && t <= t1);
  if (!pass) return null;
  return {
    from: spotAt(scene, pass.from),
    to: spotAt(scene, pass.to),
    a: Math.min(1, (pass.t1 - t) / 400 + 0.15, (t - pass.t0) / 120),
  };
};

const cardAt = (scene: ReplayScene, t: number): ReplaySample['card'] => {
  const card = eventOf(scene, 'card');
  if (!card || t < card.t) return null;
  return { ...card.at, color: card.color, p: clamp((t - card.t) / CARD_RISES_MS, 0, 1) };
};

export const sampleReplayScene = (
  scene: ReplayScene | null | undefined,
  time: number,
): ReplaySample | null => {
  if (!scene) return null;
  const t = clamp(time, 0, scene.duration);
  const ball = ballAt(scene, t);
  const net = eventOf(scene, 'net');
  // -1 means not yet: ripple, shake and goal all stay off.
  const since = net ? t - net.t : -1;
  // The last one is taken below, so captions must be in order of time; before the first has begun,
  // its text shows already.
  const captions = scene.captions.filter(caption => caption.t <= t);
  return {
    t,
    actors: scene.actors
      .map(actor => {
        const { id, role, name, img, kit } = actor;
        return { id, role, name, img, kit, ...actorAt(actor, t) };
      })
      .sort((a, b) => a.y - b.y),
    ball,
    trail: ball && inFlight(scene, t) ? trailAt(scene, t) : [],
    ripple:
      net && since >= 0 && since < RIPPLE_MS ? { x: net.x, y: net.y, p: since / RIPPLE_MS } : null,
    shake: shakeAt(since),
    confetti: burstAt(scene, t),
    pass: passAt(scene, t),
    card: cardAt(scene, t),
    caption: (captions.at(-1) ?? scene.captions[0])?.text ?? '',
    goal: since >= 0,
    own: scene.own,
    done: t >= scene.duration,
  };
};

/** The sounds that the clock has passed on its way from one time to another. */
export const replaySoundsBetween = (
  scene: Pick<ReplayScene, 'captions'> | null | undefined,
  from: number,
  to: number,
): ReplayCue[] =>
  (scene?.captions ?? []).flatMap(({ t, sfx }) => (sfx && t > from && t <= to ? [sfx] : []));

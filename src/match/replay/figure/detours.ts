import {
  type ActorKey,
  type ActorRole,
  actorAt,
  type ReplayActor,
  type ReplayScene,
} from '../scene';
import { figureGap, onPitch, type Spot } from '../spots';

type Span = readonly [from: number, to: number];

/** A step away from where the keys have somebody: it comes, and may go again. */
export interface Detour {
  way: Spot;
  comes: Span;
  goes?: Span;
}

/** From one figure to the next, so that neither hides the other's face. */
const ROOM = 1.5;

const MAKE_WAY: readonly ActorRole[] = ['assist', 'def', 'mate'];
const LOOKS_EVERY_MS = 50;
const STEPS_MS = 350;
/** For two who would run into each other, on which no direction can be founded. */
const HEAD_ON = { gap: 0.3, across: 15 };

/** Nobody hides the scorer on his way to the corner: whoever would lets him pass. */
const letsPass = (scene: ReplayScene, actor: ReplayActor): Detour[] => {
  const scorer = scene.actors.find(({ role }) => role === 'scorer');
  if (!scorer || scene.net === null || !MAKE_WAY.includes(actor.role)) return [];
  const near: { t: number; gap: number; away: Spot }[] = [];
  for (let t = scene.net; t <= scene.duration; t += LOOKS_EVERY_MS) {
    const [from, to] = [actorAt(scorer, t), actorAt(actor, t)];
    const gap = figureGap(from, to);
    if (gap < ROOM) near.push({ t, gap, away: { x: to.x - from.x, y: to.y - from.y } });
  }
  const [first, last] = [near[0], near.at(-1)];
  if (!first || !last || last.t + STEPS_MS > scene.duration) return [];
  const { gap, away } = near.reduce((a, b) => (b.gap < a.gap ? b : a));
  const more = ROOM / gap - 1;
  const way =
    gap < HEAD_ON.gap
      ? { x: 0, y: Math.sign(away.y || 1) * HEAD_ON.across }
      : { x: away.x * more, y: away.y * more };
  return [{ way, comes: [first.t - STEPS_MS, first.t], goes: [last.t, last.t + STEPS_MS] }];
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

/** A defender does not stay where the scorer comes to cheer; `ends` is where everybody is at the end. */
const leavesRoom = ({ net }: ReplayScene, { id, role }: ReplayActor, ends: Map<string, Spot>) => {
  if (role !== 'def' || net === null) return [];
  const stays = ends.get(id)!;
  const others = [...ends].flatMap(([other, spot]) => (other === id ? [] : [spot]));
  const hasRoom = (spot: Spot) => others.every(other => figureGap(spot, other) >= ROOM);
  if (hasRoom(stays)) return [];
  const aside = ASIDE.map(({ x, y }) => onPitch({ x: stays.x + x, y: stays.y + y })).find(hasRoom);
  if (!aside) return [];
  ends.set(id, aside);
  const way = { x: aside.x - stays.x, y: aside.y - stays.y };
  return [{ way, comes: [net + LEAVES_MS.from, net + LEAVES_MS.to] } satisfies Detour];
};

/** Whoever stands here has his face before that of a keeper who lies on the ground. */
const beforeFallen = ({ x, y, face }: ActorKey): Spot => ({ x: x + face * 8, y: y + 14 });

/** What the others do for those who cheer, by the actors' ids. */
export const detoursIn = (scene: ReplayScene): Map<string, Detour[]> => {
  const ends = new Map<string, Spot>(scene.actors.map(({ id, keys }) => [id, keys.at(-1)!]));
  const fallen = scene.actors.map(({ keys }) => keys.at(-1)!).find(({ pose }) => pose === 'down');
  if (fallen) ends.set('fallen', beforeFallen(fallen));
  return new Map(
    scene.actors.map(actor => [
      actor.id,
      [...letsPass(scene, actor), ...leavesRoom(scene, actor, ends)],
    ]),
  );
};

import { actorAt, type BallKey, ballAt, type ReplayScene } from '../scene';
import type { Spot } from '../spots';
import { spotOf } from './movement';
import type { Mover } from './movers';

/** How far the player on the ball is drawn from the place in the scene's keys. */
const drift = (movers: readonly Mover[], key: BallKey, t: number): Spot => {
  const holder = 'at' in key && movers.find(({ actor }) => actor.id === key.at);
  if (!holder) return { x: 0, y: 0 };
  const [drawn, keyed] = [spotOf(holder, t), actorAt(holder.actor, t)];
  return { x: drawn.x - keyed.x, y: drawn.y - keyed.y };
};

/** The ball as it is drawn: at the feet of the drawn players, and in flight from one to another. */
export const drawnBallAt = (
  scene: ReplayScene,
  movers: readonly Mover[],
  t: number,
): (Spot & { h: number }) | null => {
  const ball = ballAt(scene, t);
  if (!ball) return null;
  const keys = scene.ball!;
  const place = Math.max(
    0,
    keys.findLastIndex(key => key.t <= t),
  );
  const [from, to = from] = [keys[place]!, keys[place + 1]];
  const isCarried = 'at' in from && 'at' in to && from.at === to.at;
  const [left, arrives] = isCarried
    ? [drift(movers, from, t), drift(movers, from, t)]
    : [drift(movers, from, from.t), drift(movers, to, to.t)];
  const part = to === from ? 0 : (t - from.t) / (to.t - from.t);
  return {
    x: ball.x + left.x + (arrives.x - left.x) * part,
    y: ball.y + left.y + (arrives.y - left.y) * part,
    h: ball.h,
  };
};

/*
 * Draws the ball at one time, with its shadow and its ghosts. Places come from drawnBallAt and the
 * plan's movers; the sample's trail only tells how many ghosts there are and how strong each is.
 */
import { clamp } from '../../../domain/base/clamp';
import { drawnBallAt } from '../figure/ball';
import { TRAIL } from '../sample';
import type { ReplayScene } from '../scene';
import type { Spot } from '../spots';
import type { StagePlan } from './plan';
import styles from './ReplayStage.module.css';

/** px at scale 1. */
export const BALL_SIZE = 12;
const RISES = 16;
const TURN_MS = 450;

interface Props {
  scene: ReplayScene;
  plan: StagePlan;
  t: number;
  /** Opacity of each ghost that follows it. */
  trail: readonly { a: number }[];
  /** Size of the figures. */
  figure: number;
  place(spot: Spot): Spot;
  move(x: number, y: number, part?: number): string;
}

export function Ball({ scene, plan, t, trail, figure, place, move }: Props) {
  const ballAt = (time: number) => {
    const ball = drawnBallAt(scene, plan.movers, time);
    // The height stays apart from y, so that the shadow remains on the ground while the ball
    // rises.
    return ball && { ...place(ball), up: ball.h * RISES * figure };
  };
  const ball = ballAt(t);
  if (!ball) return null;
  // The turning follows time, not distance: one turn in 450 ms, standing still outside the plan's
  // rolling period.
  const turns = clamp(t, plan.rolls.from, plan.rolls.to) / TURN_MS;
  return (
    <>
      <i class={styles.ballShadow} style={{ transform: move(ball.x, ball.y) }} />
      {trail.map(({ a }, ghost) => {
        // The same delays as in the sample's trail, where ghost 0 is one step of 35 ms behind.
        const { x, y, up } = ballAt(Math.max(0, t - TRAIL.apartMs * (ghost + 1)))!;
        const middle = y - up - (BALL_SIZE / 2) * figure;
        const transform = move(x, middle, 1 - 0.1 * ghost);
        return <i key={ghost} class={styles.ghost} style={{ opacity: a, transform }} />;
      })}
      <span class={styles.ball} style={{ transform: move(ball.x, ball.y - ball.up) }}>
        <i style={{ transform: `rotate(${turns.toFixed(2)}turn)` }}>⚽</i>
      </span>
    </>
  );
}

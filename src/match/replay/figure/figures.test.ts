import { expect, test } from 'vitest';
import { buildReplayScene } from '../buildScene';
import { goalItem, LINEUPS, ownGoal, penalty, yellow } from '../replay.fixture';
import { actorAt, type ReplayScene } from '../scene';
import { figureGap } from '../spots';
import { buildReplayFrames, type ReplayItem } from '../storyboard';
import { drawnBallAt } from './ball';
import { figureAt } from './figures';
import { BOOT } from './kick';
import { spotOf } from './movement';
import { moversOf } from './movers';
import { ANKLE_Y, MIDDLE } from './skeleton';

const sceneOf = (item: ReplayItem): ReplayScene =>
  buildReplayScene(item, buildReplayFrames(item, LINEUPS), LINEUPS)!;

const BALL_GAP = 5;

test.each([
  ['pass', goalItem({ assist: 'Home Half' }), 'assist', 900],
  ['shot after a pass', goalItem({ assist: 'Home Half' }), 'scorer', 2000],
  ['shot', goalItem({ side: 'away', scoringSide: 'away', who: 'Away Ten' }), 'scorer', 1300],
  ['penalty', penalty, 'scorer', 950],
  ['own goal', ownGoal, 'scorer', 820],
])('the foot is at the ball when it leaves: %s', (_, item, id, t) => {
  const scene = sceneOf(item);
  const movers = moversOf(scene);
  const mover = movers.find(({ actor }) => actor.id === id)!;
  const { x, y, face, bones } = figureAt(mover, t, scene.duration, BALL_GAP);
  const [ahead, down] = bones.leg[2];
  expect(ahead + BOOT - MIDDLE).toBeCloseTo(BALL_GAP, 0);
  expect(down - bones.lift).toBeCloseTo(ANKLE_Y, 0);

  const ball = drawnBallAt(scene, movers, t)!;
  expect((ball.x - x) * face).toBeCloseTo(2.2, 1);
  expect(ball.y).toBeCloseTo(y, 1);
  // The foot swings at the ball, which is still there.
  const swings = figureAt(mover, t - 70, scene.duration, BALL_GAP).bones.leg[2][0];
  expect(Math.abs(swings - ahead)).toBeGreaterThan(5);
});

test('nobody who runs or stands floats above the grass or sinks into it', () => {
  const scene = sceneOf(goalItem());
  for (const mover of moversOf(scene).filter(({ actor }) => actor.role !== 'keeper')) {
    for (let t = 0; t < scene.net!; t += 40) {
      const { leg, farLeg, lift } = figureAt(mover, t, scene.duration, BALL_GAP).bones;
      const sole = Math.max(leg[2][1], farLeg[2][1]) - lift;
      expect(sole).toBeLessThan(ANKLE_Y + 0.5);
      expect(sole).toBeGreaterThan(ANKLE_Y - 4);
    }
  }
});

test('the scorer celebrates from the moment of arrival; a defender makes way', () => {
  const scene = sceneOf(goalItem({ assist: 'Home Half' }));
  const [, scorer] = moversOf(scene);
  expect(scorer!.poses.at(-1)).toEqual({ t: 3500, pose: 'celebrate' });

  const crowded = { ...scene, actors: scene.actors.map(actor => ({ ...actor })) };
  const defender = crowded.actors.find(({ id }) => id === 'def0')!;
  const corner = crowded.actors[1]!.keys.at(-1)!;
  defender.keys = defender.keys.map(key => ({ ...key, x: corner.x, y: corner.y }));
  const [away] = moversOf(crowded).find(({ actor }) => actor.id === 'def0')!.detours;
  expect(Math.hypot(away!.way.x, away!.way.y)).toBeGreaterThan(8);
});

test('on the way to the corner the scorer runs round a defender', () => {
  const scene = sceneOf(goalItem({ assist: 'Home Half' }));
  const [, scorer] = scene.actors;
  const halfway = actorAt(scorer!, 3000);
  const keys = [{ t: 0, x: halfway.x, y: halfway.y, face: -1 as const }];
  const actors = scene.actors.map(actor => (actor.id === 'def0' ? { ...actor, keys } : actor));
  const movers = moversOf({ ...scene, actors });
  const [runs, stands] = ['scorer', 'def0'].map(id => movers.find(({ actor }) => actor.id === id)!);
  for (let t = scene.net!; t < scene.duration; t += 50) {
    expect(figureGap(spotOf(runs!, t), spotOf(stands!, t))).toBeGreaterThan(1);
  }
});

test('nobody kicks in the scene of a card', () => {
  expect(moversOf(sceneOf(yellow)).flatMap(({ kicks }) => kicks)).toEqual([]);
});

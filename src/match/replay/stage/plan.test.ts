import { expect, test } from 'vitest';
import { buildReplayScene } from '../buildScene';
import { drawnBallAt } from '../figure/ball';
import { FACE, HEAD } from '../figure/measures';
import { spotOf } from '../figure/movement';
import { goalItem, LINEUPS, ownGoal, penalty, yellow } from '../replay.fixture';
import { buildReplayFrames } from '../storyboard';
import { DRAWING, toStage, viewAt } from './camera';
import { captionSpan } from './captionSpan';
import { boxOf, costOf } from './labelPlaces';
import { planStage } from './plan';

const ITEMS = [
  ['a goal', goalItem()],
  ['a goal after a pass', goalItem({ assist: 'Home Right Wing' })],
  ['a penalty', penalty],
  ['an own goal', ownGoal],
  ['a card', yellow],
] as const;
const WIDTHS = [290, 390, 548];

const CASES = ITEMS.flatMap(([name, item]) => WIDTHS.map(width => [name, width, item] as const));

test.each(CASES)(
  '%s at %i px: who it is about and the ball stay in the picture',
  (_, width, item) => {
    const scene = buildReplayScene(item, buildReplayFrames(item, LINEUPS), LINEUPS)!;
    const size = { width, height: width / 1.2 };
    const { movers, names, labels, camera } = planStage(scene, size, false);
    for (let t = 600; t <= scene.duration; t += 100) {
      const view = viewAt(camera, t);
      const ball = drawnBallAt(scene, movers, t);
      const seen = ball ? [toStage(view, ball)] : [];
      const faces = movers.map(mover => {
        const feet = toStage(view, spotOf(mover, t));
        return { x: feet.x, y: feet.y - FACE * view.figure };
      });
      for (const [who, { actor }] of movers.entries())
        if (names.has(actor.id)) seen.push(faces[who]!);
      for (const { x, y } of seen) {
        expect(x).toBeGreaterThan(0);
        expect(x).toBeLessThan(size.width);
        expect(y).toBeGreaterThan(HEAD / 4);
        expect(y).toBeLessThan(size.height);
      }
    }

    // In the picture that stays, every name can be read and covers nobody.
    const t = scene.duration;
    const view = viewAt(camera, t);
    const feet = movers.map(mover => toStage(view, spotOf(mover, t)));
    const standing = movers.flatMap(({ actor }, who) =>
      actor.role === 'keeper' ? [] : [{ ...feet[who]!, y: feet[who]!.y - FACE * view.figure }],
    );
    for (const [who, { actor }] of movers.entries()) {
      const name = names.get(actor.id);
      if (!name) continue;
      const { x, y } = labels.get(actor.id)!(t, view.figure);
      const box = { x: feet[who]!.x + x, y: feet[who]!.y + y, ...boxOf(name) };
      const { figure } = view;
      const caption = captionSpan(scene, size, t);
      const cost = costOf(box, { stage: size, caption, figure, faces: standing, names: [] });
      expect(cost).toBeLessThan(0.4);
    }
  },
);

test.each(WIDTHS)('at %i px the picture that stays of a penalty ends with the pitch', width => {
  const scene = buildReplayScene(penalty, buildReplayFrames(penalty, LINEUPS), LINEUPS)!;
  const size = { width, height: width / 1.2 };
  const { top, unit } = planStage(scene, size, false).camera.at(-1)!.view;
  expect(top + DRAWING.height * unit).toBeGreaterThanOrEqual(size.height);
});

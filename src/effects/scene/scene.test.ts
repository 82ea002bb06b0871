import { describe, expect, test } from 'vitest';
import { seededRandom } from '../../domain/base/seededRandom';
import { boltsAt } from './boltSchedule';
import { type Material, materialOf, parseColor, type Rgb } from './color';
import { truncateBolt } from './lightning';
import { heatAt } from './particles';
import { judgeFrame } from './player';
import { advanceScene, createSceneState, emphasisOf, type SceneLook } from './sceneState';
import { buildSeam, displaceMidpoints, seamXAt } from './seam';
import { gapAt, poseAt, T } from './timeline';

const CARD = { w: 360, h: 260, radius: 22 };
const createScene = (look: SceneLook = {}) => createSceneState(CARD, look);

describe('colours', () => {
  test.each<[string, Rgb, Material]>([
    ['#fff', [255, 255, 255], 'ice'],
    ['#222222', [34, 34, 34], 'plasma'],
    [' #FF3D00 ', [255, 61, 0], 'fire'],
    ['#ffd54f', [255, 213, 79], 'gold'],
    ['#034694', [3, 70, 148], 'ice'],
    ['#8a2be2', [138, 43, 226], 'plasma'],
    ['#c2185b', [194, 24, 91], 'fire'],
    ['tomato', [77, 124, 255], 'ice'], // only a page can read names
  ])('%s', (text, color, material) => {
    expect(parseColor(text)).toEqual(color);
    expect(materialOf(color)).toBe(material);
  });
});

describe('shapes', () => {
  test('a line is bent into twice as many pieces with each pass', () => {
    expect(displaceMidpoints(seededRandom(1), [0, 0], [9, 9], 5, 0)).toEqual([
      [0, 0],
      [9, 9],
    ]);
    expect(displaceMidpoints(seededRandom(1), [0, 0], [9, 9], 5, 6)).toHaveLength(65);
  });

  test('the seam stays inside the card and has a place at every height', () => {
    for (let seed = 0; seed < 40; seed++) {
      const seam = buildSeam(seededRandom(seed), 300, 200);
      const xs = seam.map(([x]) => x);
      expect(Math.min(...xs)).toBeGreaterThanOrEqual(58.8);
      expect(Math.max(...xs)).toBeLessThanOrEqual(241.2);
      expect(seamXAt(seam, -50)).toBe(xs[0]);
      expect(seamXAt(seam, 999)).toBe(xs.at(-1));
    }
  });

  test('a match id fixes the scene, whatever its kind', () => {
    const seam = (seed: number | string) => createScene({ seed }).seam;
    expect(seam('4711')).toEqual(seam(4711));
    expect(seam('cup-final')).toEqual(seam('cup-final'));
    expect(seam('cup-final')).not.toEqual(seam('cup-semi'));
    const strike = ({ bolts, boltShapes, seed }: ReturnType<typeof createScene>) =>
      boltsAt(bolts, boltShapes, seed, 300);
    expect(strike(createScene({ seed: 'x' }))).toEqual(strike(createScene({ seed: 'x' })));
  });

  test('a bolt that has just begun shows the start of every stroke', () => {
    const { bolts } = createScene();
    const bolt = bolts[0]!.build(seededRandom(5));
    expect(truncateBolt(bolt, 0).every(({ pts }) => pts.length === 2)).toBe(true);
    expect(truncateBolt(bolt, 1)).toBe(bolt);
  });
});

describe('the run of the scene', () => {
  test('the halves part, close at the hit and ring', () => {
    const scene = createScene();
    expect(gapAt(scene, 100)).toBe(0);
    expect(gapAt(scene, 900) / scene.maxGap).toBeCloseTo(1, 1);
    expect(gapAt(scene, T.hit)).toBe(0);
    expect(gapAt(scene, T.hit + 20)).toBeGreaterThan(1);
    expect(poseAt(scene, -1, 900).x).toBeLessThan(0);
    expect(poseAt(scene, 1, 900).x).toBeGreaterThan(0);
  });

  test.each([
    [false, { sparks: 190, shards: 68, puffs: 14, rings: 2 }],
    [true, { sparks: 105, shards: 38, puffs: 8, rings: 2 }],
  ])('what the strike throws out, lite %s', (lite, counts) => {
    const scene = createScene({ lite });
    advanceScene(scene, T.strike);
    const { sparks, shards, puffs, rings } = scene.particles;
    expect({
      sparks: sparks.length,
      shards: shards.length,
      puffs: puffs.length,
      rings: rings.length,
    }).toEqual(counts);
  });

  test('going back in time replays nothing', () => {
    const scene = createScene({ choice: 'draw' });
    advanceScene(scene, T.hit);
    expect(scene.particles.rings.at(-1)?.col).toEqual([255, 204, 80]);
    const sparks = scene.particles.sparks.length;
    advanceScene(scene, T.strike);
    advanceScene(scene, T.strike + 16);
    expect(scene.particles.sparks.length).toBeLessThanOrEqual(sparks);
    expect(scene.particles.rings).toHaveLength(1);
  });

  test('embers rise from the open gap only, and all is gone in the end', () => {
    const scene = createScene();
    const embersAt = (t: number) => {
      advanceScene(scene, t);
      return scene.particles.sparks.filter(({ ember }) => ember);
    };
    expect(embersAt(280)).toHaveLength(0);
    expect(embersAt(700).every(({ g, vy }) => g < 0 && vy < 0)).toBe(true);
    const last = embersAt(1500).length;
    expect(last).toBeGreaterThan(0);
    expect(embersAt(1516).length).toBeLessThanOrEqual(last);
    advanceScene(scene, 5000);
    const { sparks, shards, puffs, rings } = scene.particles;
    expect([sparks, shards, puffs, rings].flat()).toHaveLength(0);
  });

  test('the picked half shines more', () => {
    expect(emphasisOf(createScene({ choice: 'home' }), -1)).toBe(1);
    expect(emphasisOf(createScene({ choice: 'home' }), 1)).toBe(0.28);
    expect(emphasisOf(createScene({ choice: 'draw' }), 1)).toBe(1);
  });

  test('a fire shard cools down', () => {
    expect([heatAt(0), heatAt(0.95), heatAt(1.5)]).toEqual([1, 0, 0]);
  });
});

test.each([
  ['smooth', 16, 120, 'go'],
  ['late from the start', 60, 12, 'drop'],
  ['stalled', 200, 10, 'end'],
])('frames that come %s', (_, gap, frames, expected) => {
  const pace = { slow: 0, stalled: 0 };
  const verdicts = Array.from({ length: frames }, (_, frame) =>
    judgeFrame(pace, (frame + 1) * gap, gap),
  );
  const first = verdicts.findIndex(verdict => verdict !== 'go');
  expect(verdicts[first] ?? 'go').toBe(expected);
  // The sixth slow frame, and the fifth stalled one after 300 ms.
  if (expected === 'drop') expect(first).toBe(5);
  if (expected === 'end') expect((first + 1) * gap).toBe(1200);
});

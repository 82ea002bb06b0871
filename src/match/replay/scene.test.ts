/*
 * Builds scenes from fixture items, by way of buildReplayFrames and buildReplayScene, and checks
 * them as exact numbers: positions and poses, the ball, samples and sounds. Two small helpers
 * shrink a moment to a string or a pair, so that a whole movement reads as one list. Many of the
 * times sit on both sides of a change, so a shift of a few milliseconds in the timing can fail a
 * test. The last tests also cover kits, facing, casting and confetti.
 */
import { describe, expect, test } from 'vitest';
import { buildReplayScene } from './buildScene';
import { pickReplayCast } from './cast';
import { replayKits } from './kits';
import { goalItem, LINEUPS, ownGoal, penalty, yellow } from './replay.fixture';
import { replaySoundsBetween, sampleReplayScene } from './sample';
import { actorAt, ballAt, type ReplayScene, replayActor } from './scene';
import { minActorGap } from './spread';
import { buildReplayFrames, type ReplayItem } from './storyboard';

/**
 * Null asks for a scene without line-ups; leaving the argument out takes the fixture's, since a
 * default only replaces undefined.
 */
const sceneOf = (item: ReplayItem, lineups = LINEUPS as typeof LINEUPS | null): ReplayScene =>
  buildReplayScene(item, buildReplayFrames(item, lineups), lineups)!;

/**
 * An id that isn't in the scene makes actorAt throw, so a missing actor fails the test at once.
 */
const at = (scene: ReplayScene, id: string, t: number): string => {
  const { x, y, pose } = actorAt(scene.actors.find(actor => actor.id === id)!, t);
  return `${x},${y} ${pose}`;
};
/**
 * Only x is rounded, to a tenth; y is compared as it comes.
 */
const ball = (scene: ReplayScene, t: number) => {
  const { x, y } = ballAt(scene, t)!;
  return [Math.round(x * 10) / 10, y];
};

/**
 * Two tests share this scene; they only read it, and sampling sorts a copy of the actors.
 */
const passed = sceneOf(goalItem({ assist: 'Home Half' }));

test('a goal after a pass has its whole cast, with faces, and nobody stands on anybody else', () => {
  const ids = passed.actors.filter(actor => actor.img).map(actor => actor.id);
  expect(ids).toEqual(['assist', 'scorer', 'keeper', 'def0', 'def1', 'mate']);
  expect(minActorGap(passed)).toBeGreaterThan(1);
  // The time lies past the end and is clamped to the duration, which makes the sample done.
  expect(sampleReplayScene(passed, 9999)).toMatchObject({
    goal: true,
    done: true,
    ball: { x: 101.6 },
  });
});

test('a goal without a pass and without line-ups', () => {
  const scene = sceneOf(goalItem(), null);
  expect(scene.actors.map(actor => actor.name)).toEqual(['Home Nine', 'Goalkeeper']);
  expect([0, 800, 1250, 1450, 3900].map(t => at(scene, 'scorer', t))).toEqual([
    '56,56 run',
    '68,50 run',
    '84,50 run',
    '84,50 kick',
    '83,87 celebrate',
  ]);
  expect([1300, 1780, 2030].map(t => at(scene, 'keeper', t))).toEqual([
    '97.5,50 dive',
    '97.5,41 dive',
    '97.5,40 down',
  ]);
  expect([1000, 1780].map(t => ball(scene, t))).toEqual([
    [77.3, 50],
    [101.6, 46],
  ]);
  expect(ballAt(scene, 1540)?.h).toBeCloseTo(0.18);
});

test('a penalty waits on its spot', () => {
  const scene = sceneOf(penalty, null);
  // The kick pose starts before the ball leaves: the scorer kicks at 850, while the ball still
  // lies at x 12 at 949.
  expect([0, 949, 1400].map(t => ball(scene, t)[0])).toEqual([12, 12, -1.6]);
  expect([0, 850].map(t => at(scene, 'scorer', t))).toEqual(['29,50 idle', '20,50 kick']);
  expect(scene.events.at(-1)).toMatchObject({ type: 'confetti', x: 6, y: 47 });
});

test('an own goal ends in the own net, and nobody throws confetti', () => {
  const scene = sceneOf(ownGoal, null);
  expect([0, 1350].map(t => ball(scene, t))).toEqual([
    [30, 62],
    [-1.6, 50],
  ]);
  expect(at(scene, 'scorer', 1350)).toBe('14,45 sad');
  expect(at(scene, 'keeper', 1500)).toBe('2.5,62 down');
  // The goal flag follows the net event, so it is set for an own goal too; the own flag tells the
  // two apart.
  expect(sampleReplayScene(scene, 1500)).toMatchObject({ goal: true, own: true, confetti: [] });
});

test('a card: the referee comes, stops and shows it', () => {
  const scene = sceneOf(yellow);
  expect([250, 500, 600].map(t => at(scene, 'ref', t))).toEqual([
    '41,47 run',
    '47,47 idle',
    '47,47 ref',
  ]);
  // There is no card until its event at 700; from then p takes 350 ms to reach 1.
  expect([699, 700, 1050].map(t => sampleReplayScene(scene, t)?.card?.p)).toEqual([
    undefined,
    0,
    1,
  ]);
});

describe('players who would stand on each other', () => {
  const story = buildReplayFrames(goalItem({ assist: 'Home Half' }), LINEUPS)!;
  // Puts a role elsewhere in one frame, counted from 0. Frames and players are copied, because
  // both tests below start from the same story.
  const moved = (spots: [role: 'scorer' | 'assist', frame: number, x: number, y: number][]) => {
    const frames = story.frames.map((frame, n) => ({
      ...frame,
      players: frame.players.map(player => {
        const spot = spots.find(([role, of]) => role === player.role && of === n);
        return spot ? { ...player, x: spot[2], y: spot[3] } : player;
      }),
    }));
    return buildReplayScene(goalItem(), { ...story, frames }, null)!;
  };

  test('the scorer gets the ball elsewhere', () => {
    // Four percent apart along the pitch is 13.2 px on the reference stage, a gap of 13.2 / 26 =
    // 0.51, where 1 means touching. The scorer therefore has to start and receive somewhere else.
    const scene = moved([
      ['scorer', 0, 66, 50],
      ['assist', 0, 62, 50],
    ]);
    expect([0, 1700].map(t => at(scene, 'scorer', t))).toEqual(['71,79 run', '80,62 run']);
  });

  test('the one who passed stays away from the shot', () => {
    // Here the two spots belong to different frames, 2 percent apart each way, which is a gap of
    // about 0.32.
    const scene = moved([
      ['assist', 1, 82, 45],
      ['scorer', 2, 84, 47],
    ]);
    expect(at(scene, 'assist', 2500)).toBe('74,29 run');
  });
});

// Each expected string lists home shirt and shorts, away shirt and shorts, then the keeper's
// shirt. The rows cover two similar reds, two near whites, a home shirt in the keeper's usual
// yellow, and colours that are missing.
test.each([
  ['#d7263d', '#c8102e', '#d7263d/#f1f4f8 #e8eef5/#222a35 #f2c200'],
  ['#ffffff', '#f5f5f5', '#ffffff/#222a35 #222a35/#f1f4f8 #f2c200'],
  ['#f2c200', '#1f6fd1', '#f2c200/#222a35 #1f6fd1/#f1f4f8 #ff6fb5'],
  [null, undefined, '#d7263d/#f1f4f8 #1f6fd1/#f1f4f8 #f2c200'],
])('the kits of %s against %s', (home, away, worn) => {
  const kits = replayKits(home, away);
  const { home: ours, away: theirs, keeper } = kits;
  expect(`${ours.shirt}/${ours.shorts} ${theirs.shirt}/${theirs.shorts} ${keeper.shirt}`).toBe(
    worn,
  );
});

test('only a real step turns a player round', () => {
  // The first step is 0.3, below the 0.4 that turns a player, so -1 stays; the second is 9.7 and
  // turns him to 1, which the last key keeps. In speed they are 0.6 and 19.4 percent a second, on
  // either side of the 7 that makes a run.
  const keys = [10, 10.3, 20].map((x, n) => ({ t: n * 500, x, y: 50 }));
  const actor = replayActor('a', 'def', { side: 'home' }, keys, -1);
  expect(actor.keys.map(key => key.face)).toEqual([-1, 1, 1]);
  expect([100, 700].map(t => actorAt(actor, t).pose)).toEqual(['idle', 'run']);
});

test('the cast leaves out who scored and who passed', () => {
  const cast = pickReplayCast(LINEUPS, 'home', 'away', ['HOME NINE', 'Home Half']);
  // The keeper and the defenders come from the side that conceded, the team-mate from the side
  // that scored.
  expect([cast.keeper, ...cast.defs, cast.mate].map(player => player?.name)).toEqual([
    'Away Keeper',
    'Away Stopper',
    'Away Sweeper',
    'Home Ten',
  ]);
});

test('what flies, trembles and sounds, and when', () => {
  const scene = passed;
  // 950 and 960, 1750 and 1760, 2540 and 2541 each straddle the edge of a flight; the last one
  // ends 60 ms after the net event at 2480.
  const trail = [950, 960, 1750, 1760, 2000, 2540, 2541].map(
    t => sampleReplayScene(scene, t)!.trail.length,
  );
  expect(trail).toEqual([0, 6, 6, 0, 6, 6, 0]);
  // This is the very moment of the net event, where the sine is 0 and the cosine 1, times 0.7.
  expect(sampleReplayScene(scene, 2480)!.shake).toEqual({ dx: 0, dy: 0.7 });
  expect(sampleReplayScene(scene, 1750)!.pass?.a).toBeCloseTo(0.15);
  // A stretch leaves out its start and includes its end, so neighbours can share a bound without
  // playing a sound twice.
  expect(
    [
      [0, 900],
      [900, 2000],
      [2000, 4600],
    ].map(([from, to]) => replaySoundsBetween(scene, from!, to!)),
  ).toEqual([['pass'], ['shot'], []]);
});

test('the same goal throws the same confetti', () => {
  // Exact places for the first piece hold only if the burst is worked out from the scene and the
  // time, with no fresh chance in it.
  const [first] = sampleReplayScene(sceneOf(goalItem(), null), 1780 + 1000)!.confetti;
  expect(first).toMatchObject({ c: '#fff', a: 1 });
  expect(first!.x).toBeCloseTo(65.8, 1);
  expect(first!.y).toBeCloseTo(39.2, 1);
});

/*
 * Builds the own-goal scene on a fixed timetable rather than from an attack plan. The storyboard
 * supplies the scorer's place, the ball's start, the captions and the height of the shot; two
 * actors, the ball and the events then share the same time constants, which keeps them in step.
 */
import { otherSide } from '../../domain/match/match';
import type { ReplayKits } from './kits';
import { type ActorIdentity, castActor, type ReplayScene, replayActor } from './scene';
import { attackSign, netX } from './spots';
import type { ReplayItem, ReplayStoryboard } from './storyboard';

/**
 * These must stay in ascending order, and the literal times 950, 1250 and 1500 below have to fit
 * between them.
 */
const KICK_MS = 700;
const SHOT_MS = 820;
const NET_MS = 1350;
const DURATION_MS = 3200;

/** A player turns the ball past the keeper of the same side; nobody celebrates. */
export const buildOwnGoalScene = (
  item: ReplayItem,
  { frames, goalSide }: ReplayStoryboard,
  keeper: ActorIdentity,
  kits: ReplayKits,
): ReplayScene => {
  const side = item.side ?? 'home';
  const ahead = attackSign(side);
  // A story with a single frame uses its caption twice. The first frame must have a player and a
  // ball.
  const [first, last = first] = [frames[0]!, frames[1]];
  const { x, y, img } = first.players[0]!;
  const shotY = frames.at(-1)!.ball?.y ?? 46;
  const inNet = { x: netX(side), y: shotY };

  const line = side === 'home' ? 2.5 : 97.5;
  // The keeper dives to the side where the ball goes in: at a shotY of 46 the lean is -1, so he
  // falls at y 40 and comes to lie at 38.
  const lean = shotY < 50 ? -1 : 1;
  const falls = { x: line, y: 50 + 10 * lean, lean, pose: 'dive' } as const;
  const lies = { x: line, y: 50 + 12 * lean, lean, pose: 'down' } as const;

  const scorer = replayActor(
    'scorer',
    'scorer',
    { name: item.who ?? null, img, side },
    [
      { t: 0, x, y, pose: 'idle', face: ahead },
      { t: KICK_MS, x, y, pose: 'kick' },
      { t: 950, x, y, pose: 'idle' },
      { t: NET_MS, x, y, pose: 'sad' },
      { t: DURATION_MS, x, y, pose: 'sad' },
    ],
    ahead,
  );
  const beaten = replayActor(
    'keeper',
    'keeper',
    keeper,
    [
      { t: 0, x: line, y: 50, pose: 'idle', face: ahead },
      { t: SHOT_MS, x: line, y: 50, pose: 'idle' },
      { t: 1250, ...falls },
      { t: 1500, ...lies },
      { t: DURATION_MS, ...lies },
    ],
    ahead,
  );
  // The ball stays with the scorer from 700 to 820 ms and leaves at the shot event's time,
  // reaching the net at 1350. Its last key repeats the net point, so it rests there until the end.
  return {
    kind: 'goal',
    own: true,
    duration: DURATION_MS,
    attack: goalSide ?? otherSide(side),
    actors: [castActor(scorer, 'scorer', kits), castActor(beaten, 'keeper', kits)],
    ball: [
      { t: 0, ...first.ball!, arc: 0.6 },
      { t: KICK_MS, at: 'scorer' },
      { t: SHOT_MS, at: 'scorer', arc: 0.15 },
      { t: NET_MS, ...inNet },
      { t: DURATION_MS, ...inNet },
    ],
    passes: [],
    events: [
      { t: SHOT_MS, type: 'shot' },
      { t: NET_MS, type: 'net', ...inNet },
    ],
    captions: [
      { t: 0, text: first.caption },
      { t: SHOT_MS, text: last.caption, sfx: 'shot' },
    ],
    goal: { ...inNet, side },
    net: NET_MS,
    shotY,
  };
};

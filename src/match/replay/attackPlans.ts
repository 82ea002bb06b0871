import { clamp } from '../../domain/base/clamp';
import { otherSide } from '../../domain/match/match';
import type { BallKey, PlannedKey, ReplayCaption, ReplayPass } from './scene';
import { attackSign, figureGap, goalLineOf, onPitch, type Spot } from './spots';
import type { ReplayStoryboard, StoryPlayer } from './storyboard';

/** What the scoring players do: their paths, the ball's, and the moments that everybody else goes by. */
export interface AttackPlan {
  /** Where the scorer gets the ball, and where the shot is taken. */
  carry: Spot;
  shoot: Spot;
  shot: number;
  net: number;
  duration: number;
  /** The passer comes first. */
  runs: { id: 'assist' | 'scorer'; keys: PlannedKey[] }[];
  ball: BallKey[];
  captions: ReplayCaption[];
  passes: ReplayPass[];
}

const moved = (spot: Spot, along: number, across = 0): Spot =>
  onPitch({ x: spot.x + along, y: spot.y + across });

/** Back along the pitch, on the same line. */
const behind = ({ x, y }: Spot, way: number): Spot => ({ x: clamp(x - way, 6, 94), y });

const spotOf = (players: readonly StoryPlayer[], role: StoryPlayer['role']): Spot | undefined => {
  const player = players.find(one => one.role === role);
  return player && { x: player.x, y: player.y };
};

interface Setting {
  /** 1 when the ball goes towards x = 100. */
  ahead: number;
  carry: Spot;
  shoot: Spot;
  /** Where the scorer celebrates: near the nearer corner. */
  corner: Spot;
  inNet: Spot;
  story: ReplayStoryboard;
}

const penaltyPlan = ({ ahead, carry, shoot, corner, inNet, story }: Setting): AttackPlan => {
  const [waits, scores] = story.frames;
  const spot = waits!.ball!;
  const [shot, net, duration] = [950, 1400, 3600];
  return {
    carry,
    shoot,
    shot,
    net,
    duration,
    runs: [
      {
        id: 'scorer',
        keys: [
          { t: 0, ...behind(carry, ahead * 9), pose: 'idle' },
          { t: 200, ...behind(carry, ahead * 9) },
          { t: 800, ...carry, pose: 'run' },
          { t: 850, ...carry, pose: 'kick' },
          { t: 1100, ...carry, pose: 'idle' },
          { t: 1700, ...carry, pose: 'run' },
          { t: 2600, ...corner, pose: 'run' },
          { t: duration, ...corner, pose: 'celebrate' },
        ],
      },
    ],
    ball: [
      { t: 0, ...spot },
      { t: shot, ...spot, arc: 0.1 },
      { t: net, ...inNet },
      { t: duration, ...inNet },
    ],
    captions: [
      { t: 0, text: waits!.caption },
      { t: shot, text: scores!.caption, sfx: 'shot' },
    ],
    passes: [],
  };
};

/** Where the passer ends up, out of the scorer's way. */
const restingSpot = (to: Spot, shoot: Spot, ahead: number): Spot =>
  figureGap(to, shoot) >= 1.5 ? to : moved(to, -ahead * 8, to.y >= shoot.y ? 16 : -16);

/** Where the pass arrives and where the scorer starts: away from the passer. */
const receivingSpots = (carry: Spot, passer: Spot, ahead: number): { at: Spot; from: Spot } => {
  const near = figureGap(carry, passer) < 1.6;
  const away = carry.y >= passer.y ? 1 : -1;
  const at = near ? moved(carry, ahead * 14, away * 12) : carry;
  const wide = (at.y < 50 ? -7 : 7) + (near ? away * 10 : 0);
  return { at, from: moved(at, -ahead * 9, wide) };
};

const passPlan = (setting: Setting, passer: Spot): AttackPlan => {
  const { ahead, carry, shoot, corner, inNet, story } = setting;
  const [holds, passes, strikes] = story.frames;
  const [pass, received, shot, net, duration] = [900, 1700, 2000, 2480, 4600];
  const rests = restingSpot(spotOf(passes!.players, 'assist')!, shoot, ahead);
  const receives = receivingSpots(carry, passer, ahead);
  const cheers = moved(corner, -ahead * 12, corner.y < 50 ? 12 : -12);
  return {
    carry,
    shoot,
    shot,
    net,
    duration,
    runs: [
      {
        id: 'assist',
        keys: [
          { t: 0, ...behind(passer, ahead * 7), pose: 'run' },
          { t: 800, ...passer, pose: 'run' },
          { t: 1000, ...passer, pose: 'kick' },
          { t: 1200, ...passer },
          { t: 2500, ...rests, pose: 'run' },
          { t: 3600, ...cheers, pose: 'run' },
          { t: duration, ...cheers, pose: 'celebrate' },
        ],
      },
      {
        id: 'scorer',
        keys: [
          { t: 0, ...receives.from, pose: 'run' },
          { t: received, ...receives.at, pose: 'run' },
          { t: 1950, ...shoot, pose: 'run' },
          { t: 2150, ...shoot, pose: 'kick' },
          { t: net, ...shoot, pose: 'idle' },
          { t: 3500, ...corner, pose: 'run' },
          { t: duration, ...corner, pose: 'celebrate' },
        ],
      },
    ],
    ball: [
      { t: 0, at: 'assist' },
      { t: pass, at: 'assist', arc: 0.35 },
      { t: received, at: 'scorer' },
      { t: shot, at: 'scorer', arc: 0.18 },
      { t: net, ...inNet },
      { t: duration, ...inNet },
    ],
    captions: [
      { t: 0, text: holds!.caption },
      { t: pass, text: passes!.caption, sfx: 'pass' },
      { t: shot, text: strikes!.caption, sfx: 'shot' },
    ],
    passes: [
      { t0: pass, t1: 1750, from: { id: 'assist', t: pass }, to: { id: 'scorer', t: received } },
    ],
  };
};

const soloPlan = ({ ahead, carry, shoot, corner, inNet, story }: Setting): AttackPlan => {
  const [shot, net, duration] = [1300, 1780, 3900];
  return {
    carry,
    shoot,
    shot,
    net,
    duration,
    runs: [
      {
        id: 'scorer',
        keys: [
          { t: 0, ...moved(carry, -ahead * 12, carry.y < 50 ? -6 : 6), pose: 'run' },
          { t: 800, ...carry, pose: 'run' },
          { t: 1250, ...shoot, pose: 'run' },
          { t: 1450, ...shoot, pose: 'kick' },
          { t: net, ...shoot, pose: 'idle' },
          { t: 2800, ...corner, pose: 'run' },
          { t: duration, ...corner, pose: 'celebrate' },
        ],
      },
    ],
    ball: [
      { t: 0, at: 'scorer' },
      { t: shot, at: 'scorer', arc: 0.18 },
      { t: net, ...inNet },
      { t: duration, ...inNet },
    ],
    captions: [
      { t: 0, text: story.frames[0]!.caption },
      { t: shot, text: story.frames.at(-1)!.caption, sfx: 'shot' },
    ],
    passes: [],
  };
};

/** How the side that scores gets the ball into the net at `inNet`. */
export const planAttack = (
  story: ReplayStoryboard,
  side: 'home' | 'away',
  inNet: Spot,
  penalty: boolean,
): AttackPlan => {
  const [first, last] = [story.frames[0]!, story.frames.at(-1)!];
  const ahead = attackSign(side);
  const carry = spotOf(first.players, 'scorer')!;
  const shoot = spotOf(last.players, 'scorer')!;
  const corner = { x: goalLineOf(otherSide(side)) - ahead * 17, y: shoot.y < 50 ? 13 : 87 };
  const setting: Setting = { ahead, carry, shoot, corner, inNet, story };

  if (penalty) return penaltyPlan(setting);
  const passer = story.assist ? spotOf(first.players, 'assist') : undefined;
  return passer ? passPlan(setting, passer) : soloPlan(setting);
};

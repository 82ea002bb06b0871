import { clamp } from '../../domain/base/clamp';
import type { Lineups } from '../../domain/clubs/lineups';
import type { MatchMark, Side } from '../../domain/match/match';
import { findAssist, type ToldGoal, type ToldPlay } from './assist';
import {
  cardSpot,
  findGoalShot,
  type LineupPlace,
  lineupSpot,
  passingSpots,
  shootingSpots,
} from './goalSpots';
import { type Spot, sideSpot } from './spots';

/** What the replay reads of an entry of the match's timeline. */
export interface ReplayItem {
  kind: string;
  icon: string;
  title: string;
  min: number;
  minText?: string;
  /** The side of the player named; only goals and cards have one. */
  side?: Side | null;
  /** The side that a goal counts for. */
  scoringSide?: Side | null;
  who?: string | null;
  assist?: string | null;
}

/** A shot of the match's figures: side 0 is home, `x` is the way to the goal, `y` as the shooting side sees it. */
export interface ReplayShot {
  k: string;
  s: number;
  m: number;
  x: number;
  y: number;
}

export type ReplayCue = 'pass' | 'shot';

export interface StoryPlayer extends Spot {
  role: 'scorer' | 'assist' | 'card';
  name: string;
  img: string | null;
}

/** One beat of the story. */
export interface StoryFrame {
  caption: string;
  sfx?: ReplayCue;
  ball: Spot | null;
  players: StoryPlayer[];
}

export interface ReplayStoryboard {
  frames: StoryFrame[];
  /** The side that the goal counts for; null for a card. */
  goalSide: Side | null;
  /** Goals from open play: who gave the last pass, and whether the place of the shot is the real one. */
  assist?: string | null;
  real?: boolean;
}

const KINDS: readonly string[] = [
  'goal',
  'pen',
  'og',
  'yellow',
  'red',
] satisfies MatchMark['kind'][];

const METRES_A_PERCENT = 1.05;

export const minuteOf = ({ minText, min }: ReplayItem): string => minText || `${min}'`;

const photoOf = (place: LineupPlace): string | null => place?.player.img || null;

const cardStory = (
  item: ReplayItem,
  side: Side,
  who: string,
  place: LineupPlace,
): ReplayStoryboard => ({
  frames: [
    {
      caption: `${item.icon} ${who} · ${minuteOf(item)}`,
      ball: null,
      players: [{ role: 'card', name: who, img: photoOf(place), ...cardSpot(side, place) }],
    },
  ],
  goalSide: null,
});

const ownGoalStory = (side: Side, scorer: StoryPlayer, goalSide: Side): ReplayStoryboard => {
  const beat = { caption: 'Own goal', players: [{ ...scorer, ...sideSpot(side, 14, 45) }] };
  return {
    frames: [
      { ...beat, ball: sideSpot(side, 30, 62) },
      { ...beat, sfx: 'shot', ball: { x: side === 'home' ? 1 : 99, y: 50 } },
    ],
    goalSide,
  };
};

const penaltyStory = (side: Side, scorer: StoryPlayer, mouth: number): ReplayStoryboard => ({
  frames: [
    {
      caption: 'Penalty',
      ball: sideSpot(side, 88, 50),
      players: [{ ...scorer, ...sideSpot(side, 80, 50) }],
    },
    {
      caption: 'Penalty scored!',
      sfx: 'shot',
      ball: { x: mouth, y: 47 },
      players: [{ ...scorer, ...sideSpot(side, 86, 50) }],
    },
  ],
  goalSide: side,
});

/** The script of one goal or card, from what is known of the match; null for anything that has none. */
export const buildReplayFrames = (
  item: ReplayItem | null | undefined,
  lineups: Lineups | null | undefined,
  commentary: readonly ToldPlay[] | null = null,
  shots: readonly ReplayShot[] | null = null,
  goals: readonly ToldGoal[] | null = null,
): ReplayStoryboard | null => {
  if (!item?.side || !KINDS.includes(item.kind)) return null;
  const { side, kind } = item;
  const who = item.who ?? '';
  const place = lineupSpot(lineups, who, side);
  if (kind === 'yellow' || kind === 'red') return cardStory(item, side, who, place);

  const goalSide = item.scoringSide ?? side;
  const mouth = goalSide === 'home' ? 99 : 1;
  const scorer: StoryPlayer = { role: 'scorer', name: who, img: photoOf(place), x: 0, y: 0 };
  if (kind === 'og') return ownGoalStory(side, scorer, goalSide);
  if (kind === 'pen') return penaltyStory(goalSide, scorer, mouth);

  const shot = findGoalShot(shots, item);
  const { carry, shoot } = shootingSpots(goalSide, place, shot);
  const distance = shot ? ` from ${Math.round(shot.x * METRES_A_PERCENT)} m` : '';
  const carrying = { ...scorer, ...carry };
  const strike = {
    caption: `${who} shoots${distance}`,
    sfx: 'shot' as const,
    ball: { x: mouth, y: 46 },
  };
  const shooting = { ...scorer, ...shoot };
  const assist = findAssist(item, goals, commentary);
  const story = { goalSide, assist, real: shot !== null };
  if (!assist) {
    return {
      frames: [
        { caption: `${who} with the ball`, ball: carry, players: [carrying] },
        { ...strike, players: [shooting] },
      ],
      ...story,
    };
  }

  const helper = lineupSpot(lineups, assist, side);
  const { from, to } = passingSpots(goalSide, helper);
  const passer: StoryPlayer = { role: 'assist', name: assist, img: photoOf(helper), ...from };
  const moved = { ...passer, ...to };
  return {
    frames: [
      { caption: `${assist} on the ball`, ball: from, players: [passer, carrying] },
      { caption: `Pass from ${assist}`, sfx: 'pass', ball: carry, players: [moved, carrying] },
      { ...strike, players: [moved, shooting] },
    ],
    ...story,
  };
};

/** Where a still picture draws the ball: always on the pitch, and whether it is at somebody's feet. */
export const replayBallSpot = (
  frame: Pick<StoryFrame, 'ball' | 'players'> | null | undefined,
): (Spot & { atFeet: boolean }) | null => {
  const ball = frame?.ball;
  if (!ball || !Number.isFinite(ball.x) || !Number.isFinite(ball.y)) return null;
  const atFeet = frame.players.some(({ x, y }) => x === ball.x && y === ball.y);
  return { x: clamp(ball.x, 3.5, 96.5), y: ball.y, atFeet };
};

/*
 * Draws one frame of a short football scene as an SVG string, for whatever time it is given. Each
 * moving part works out its own position from that time alone, so frames can be drawn in any
 * order. The random crowd and confetti are made once on loading and stay the same between frames.
 * Three shared moments, the kick, the ball in the net and the shout, keep the parts in step, and
 * the last function stacks them from back to front.
 */
import { lighter, mix, NIGHT } from '../football/colors';
import { pick, randomFor } from '../football/random';
import { lettering } from './letters';

/** A drawn goal, seen from behind the striker. All times are seconds from the beginning of the scene. */
export const GOAL_SCENE_SECONDS = 6;

/**
 * These three must stay in this order: the flight of the ball divides by IN_NET - KICK, and the
 * cheering begins 0.1 seconds before SHOUT.
 */
const KICK = 1.5;
const IN_NET = 2.15;
const SHOUT = 2.3;

/**
 * Several paths below spell out 640 and 360 themselves and have to change together with these.
 */
const WIDTH = 640;
const HEIGHT = 360;
const SHIRT = '#00d8ab';
const KEEPER = '#ffb020';
const SKIN = '#c98f66';

type Point = readonly [x: number, y: number];

const clamp = (value: number): number => Math.max(0, Math.min(1, value));
/** How far something has come that begins and ends at these times, soft at both ends. */
const passed = (time: number, from: number, to: number): number => {
  // Stays 0 before `from` and 1 after `to`, so callers need not check the time; the two must
  // differ.
  const share = clamp((time - from) / (to - from));
  // A quarter of the time gives 0.0625 * 2.5 = 0.16 of the way, and half the time gives exactly
  // half.
  return share * share * (3 - 2 * share);
};
const between = ([x, y]: Point, [toX, toY]: Point, share: number): Point => [
  x + (toX - x) * share,
  y + (toY - y) * share,
];
const at = ([x, y]: Point): string => `${x.toFixed(1)} ${y.toFixed(1)}`;

/**
 * Round ends close the joints where two separately drawn pieces meet.
 */
const limb = (points: readonly Point[], color: string, width: number): string =>
  `<path d="M${points.map(at).join('L')}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;

interface Pose {
  /** Hands and feet from the middle of the hips, for a figure 100 high. */
  hands: readonly [Point, Point];
  feet: readonly [Point, Point];
  /**
   * How far the neck is shifted sideways; 0 when left out.
   */
  lean?: number;
}

/**
 * Draws around the hips at 0, 0 with y growing downwards, then scales, turns around the hips and
 * moves the whole to its place. At height 128 a foot at y 48 ends 61 below the hips.
 */
const figure = (hips: Point, height: number, turn: number, shirt: string, pose: Pose): string => {
  const scale = height / 100;
  const neck: Point = [pose.lean ?? 0, -36];
  const arms = pose.hands.map((hand, side): string => {
    const shoulder: Point = [neck[0] + (side ? 10 : -10), -33];
    const elbow = between(shoulder, hand, 0.5);
    return limb([shoulder, elbow], shirt, 8) + limb([elbow, hand], SKIN, 6.5);
  });
  const legs = pose.feet.map((foot, side): string => {
    const hip: Point = [side ? 5 : -5, 2];
    const [kneeX, kneeY] = between(hip, foot, 0.5);
    // Out of the straight line between hip and foot, so that the leg looks bent.
    const knee: Point = [kneeX + (side ? 3 : -3), kneeY - 2];
    return `${limb([hip, knee], '#17233f', 11)}${limb([knee, foot], SKIN, 7)}${limb([foot, [foot[0] + (side ? 4 : -4), foot[1] + 1]], '#fff', 6)}`;
  });
  // Legs come first, then shirt, arms and head, each covering the one before. The skew is negative
  // because the shoulders have a negative y: a lean of 5 gives -4 degrees and moves them about 2.5
  // to the right, after the neck.
  return `<g transform="translate(${at(hips)}) rotate(${turn.toFixed(1)}) scale(${scale.toFixed(3)})">${legs.join('')}<path d="M-12 -36Q0 -41 12 -36L9 4H-9Z" transform="skewX(${(-(pose.lean ?? 0) * 0.8).toFixed(1)})" fill="${shirt}"/>${arms.join('')}<circle cx="${neck[0]}" cy="-49" r="9" fill="${SKIN}"/><path d="M${neck[0] - 9.4} -49A9.4 9.4 0 0 1 ${neck[0] + 9.4} -49L${neck[0] + 6} -46H${neck[0] - 6}Z" fill="#20150f"/></g>`;
};

/**
 * Six rows of 50. Number 57 stands in column 7 of the second row, at 91, 49 before the random
 * shift.
 */
const CROWD = (() => {
  const random = randomFor(7, 'crowd');
  const colors = [SHIRT, '#1f7f78', '#e9f4f1', '#f0c9a8', '#31406b', '#53628f'];
  return Array.from({ length: 300 }, (_, n) => ({
    x: (n % 50) * 13 + random() * 7,
    y: 34 + Math.floor(n / 50) * 15 + random() * 4,
    color: pick(random, colors),
    beat: random() * 6,
  }));
})();

const crowd = (time: number): string => {
  const joy = passed(time, SHOUT - 0.1, SHOUT + 0.5);
  return CROWD.map(({ x, y, color, beat }) => {
    // The absolute value keeps each jump upwards, and `beat` stops them from jumping all at once.
    const jump = joy * 6 * Math.abs(Math.sin(time * 6 + beat));
    return `<circle cx="${x.toFixed(1)}" cy="${(y - jump).toFixed(1)}" r="4.3" fill="${color}"/>`;
  }).join('');
};

const GOAL = { left: 196, right: 444, bar: 118, line: 208 } as const;
/**
 * The flight ends here, the net bulges around it and the fall starts from it.
 */
const TARGET: Point = [418, 136];

/** The net gives way around the ball and swings back. */
const net = (time: number): string => {
  // Starts at 1 and dies away while it swings: 0.35 seconds after the hit it is about -0.43, so
  // the net bends the other way.
  const hit = time < IN_NET ? 0 : Math.exp(-(time - IN_NET) * 2.4) * Math.cos((time - IN_NET) * 9);
  const bend = ([x, y]: Point): Point => {
    const distance = Math.hypot(x - TARGET[0], y - TARGET[1]);
    // 17 at the target itself, and about 6 at a distance of 34.
    const pull = 17 * hit * Math.exp(-((distance / 34) ** 2));
    return [x + pull * 0.6, y - pull];
  };
  const { left, right, bar, line } = GOAL;
  const steps = (from: number, to: number, step: number): number[] =>
    Array.from({ length: Math.floor((to - from) / step) + 1 }, (_, n) => from + n * step);
  // Upright threads first, drawn in a little towards the middle, then the level ones. Each has a
  // point every 10 or 12 units, since a line with only two ends could not bulge.
  const threads = [
    ...steps(left + 4, right, 12).map(x =>
      steps(bar, line - 6, 10).map((y): Point => bend([x + (x - 320) * -0.04, y])),
    ),
    ...steps(bar + 4, line - 6, 10).map(y =>
      steps(left, right, 12).map((x): Point => bend([x, y])),
    ),
  ];
  const path = threads.map(thread => `M${thread.map(at).join('L')}`).join('');
  return `<path d="${path}" fill="none" stroke="#fff" stroke-opacity=".3"/><path d="M${left} ${line}V${bar}H${right}V${line}" fill="none" stroke="#fff" stroke-width="6" stroke-linejoin="round"/>`;
};

/**
 * Three stages: at rest, in flight, and falling inside the goal. The size shrinks from 9 to 5 as
 * the ball moves away.
 */
const ballAt = (time: number): [Point, size: number] => {
  const spot: Point = [300, 312];
  if (time < KICK) return [spot, 9];
  const flight = clamp((time - KICK) / (IN_NET - KICK));
  if (flight < 1) {
    const [x, y] = between(spot, TARGET, flight);
    // The sine is 0 at both ends, so the curve meets the spot and the target. Halfway the ball is
    // at 393, 178 instead of 359, 224.
    return [
      [x + 34 * Math.sin(flight * Math.PI), y - 46 * Math.sin(flight * Math.PI)],
      9 - 4 * flight,
    ];
  }
  const fall = time - IN_NET;
  const ground = GOAL.line - 6;
  const drop = TARGET[1] + 190 * fall * fall;
  // The fall of 66 units takes about 0.58 seconds, so this number depends on the 190 above, the
  // target and the ground. Only the positive halves of the sine lift the ball, each lower than the
  // last.
  const bounce = Math.max(0, Math.sin((fall - 0.58) * 7)) * 12 * Math.exp(-(fall - 0.58) * 2);
  return [[TARGET[0] - Math.min(1.6, fall) * 9, drop < ground ? drop : ground - bounce], 5];
};

const ball = (time: number): string => {
  const [[x, y], size] = ballAt(time);
  // Stops spinning one second after the hit, at 2205 degrees, which is drawn as 45.
  const turn = time < KICK ? 0 : Math.min(time, IN_NET + 1) * 700;
  return `<g transform="translate(${x.toFixed(1)} ${y.toFixed(1)}) rotate(${(turn % 360).toFixed()}) scale(${(size / 9).toFixed(2)})"><circle r="9" fill="#fff"/><path d="M0 -4L3.8 -1.2L2.4 3.3H-2.4L-3.8 -1.2Z M-8.6 -2L-5 -6L-7 2ZM8.6 -2L5 -6L7 2Z" fill="#17202e"/></g>`;
};

const keeper = (time: number): string => {
  // Full stretch comes 0.08 seconds after the ball is in.
  const dive = passed(time, KICK + 0.12, IN_NET + 0.08);
  const land = passed(time, IN_NET + 0.05, IN_NET + 0.5);
  const wait = (1 - dive) * Math.abs(Math.sin(time * 5)) * 3;
  const hips: Point = [322 + dive * 46, 176 - wait - dive * 12 + land * 40];
  // The hands go up in the figure's own space; its turn of 62 degrees points them to the right,
  // towards the ball.
  const reach = dive * 22;
  return figure(hips, 62, dive * 62 + land * 20, KEEPER, {
    hands: [
      [-24 + reach, -28 - reach * 1.5],
      [24 - reach * 0.3, -28 - reach * 1.7],
    ],
    feet: [
      [-12, 46],
      [12 + dive * 6, 46 - dive * 12],
    ],
  });
};

const striker = (time: number): string => {
  const run = passed(time, 0, KICK);
  const away = passed(time, SHOUT, SHOUT + 2.6);
  const from = between([92, 300], [272, 262], run);
  // `from` rests at the kicking place before `away` leaves 0, so the two runs join without a jump.
  const hips = between(from, [118, 268], away);
  // The stride ends shortly before the kick and leaves the legs to `swing`.
  const isRunning = time < KICK - 0.12 || (time > SHOUT && away < 1);
  const stride = isRunning ? Math.sin(time * 15) : 0;
  // Rises around the kick, holds, and is back at 0 at 2.2 seconds; only the second foot follows
  // it.
  const swing = passed(time, KICK - 0.16, KICK + 0.1) - passed(time, KICK + 0.25, KICK + 0.7);
  const joy = passed(time, SHOUT - 0.1, SHOUT + 0.3);
  const wave = joy * Math.sin(time * 9) * 5;
  return figure(hips, 128, 0, SHIRT, {
    lean: (1 - joy) * 5 - joy * 3,
    hands: [
      [-24 - joy * 2 + wave, -10 - stride * 9 - joy * 58],
      [24 + joy * 2 + wave, -10 + stride * 9 - joy * 58],
    ],
    feet: [
      [-8 - stride * 9, 48 - Math.max(0, stride) * 14],
      [8 + stride * 9 + swing * 15, 48 - Math.max(0, -stride) * 14 - swing * 10],
    ],
  });
};

/**
 * Pieces start at different heights above the picture, so they arrive one after another: from -130
 * at speed 100 it takes 1.3 seconds.
 */
const CONFETTI = (() => {
  const random = randomFor(3, 'confetti');
  const colors = [SHIRT, '#ffffff', '#ffd75e', '#7fe9ff'];
  return Array.from({ length: 70 }, () => ({
    x: random() * WIDTH,
    start: -random() * 260,
    speed: 70 + random() * 60,
    turn: random() * 360,
    color: pick(random, colors),
  }));
})();

const confetti = (time: number): string =>
  time < SHOUT
    ? ''
    : CONFETTI.map(({ x, start, speed, turn, color }) => {
        const fallen = time - SHOUT;
        const sway = Math.sin(fallen * 3 + turn) * 10;
        return `<rect width="7" height="4" fill="${color}" transform="translate(${(x + sway).toFixed(1)} ${(start + fallen * speed).toFixed(1)}) rotate(${(turn + fallen * 200).toFixed()})"/>`;
      }).join('');

const shout = (time: number): string => {
  const grown = passed(time, SHOUT, SHOUT + 0.35);
  if (!grown) return '';
  // Swells past its final size: 74 high after 0.35 seconds, back to 66 after 0.7.
  const height = 66 * grown * (1 + 0.12 * Math.sin(Math.min(1, (time - SHOUT) / 0.7) * Math.PI));
  return lettering('GOAL', { x: 320, y: 74, height, color: '#ffffff', outline: '#06233a' });
};

/**
 * Squares widen the bands towards the viewer: the first is 4.6 high, and the sixth runs from 315
 * to beyond the lower edge.
 */
const GRASS = Array.from(
  { length: 6 },
  (_, n) =>
    `<path d="M0 ${200 + n * n * 4.6}H640V${200 + (n + 1) ** 2 * 4.6}H0Z" fill="${n % 2 ? '#1c8148' : '#1f8e50'}"/>`,
).join('');

const STADIUM = `<path d="M0 0H640V360H0Z" fill="${NIGHT}"/><path d="M0 22H640V150H0Z" fill="${mix(NIGHT, SHIRT, 0.16)}"/>`;
const BOARDS = `<path d="M0 124H640V152H0Z" fill="#0b1330"/><path d="M0 150H640V202H0Z" fill="#177a43"/>`;
/**
 * The goal line repeats the 208 of GOAL.line.
 */
const LINES = `<g fill="none" stroke="#fff" stroke-opacity=".85" stroke-width="3"><path d="M0 208H640"/><path d="M150 208L110 240H530L490 208"/><path d="M30 208L-60 318H700L610 208"/></g>`;
const LIGHT = `<radialGradient id="light" cx=".5" cy="0" r=".9"><stop offset="0" stop-color="${lighter(SHIRT, 0.8)}" stop-opacity=".26"/><stop offset="1" stop-color="#000" stop-opacity="0"/></radialGradient>`;

/**
 * Until it is in the net, the ball is painted over both players; from then on it lies behind net,
 * keeper and striker. Confetti and shout come after the light, which would otherwise tint them.
 */
export const drawGoalScene = (time: number): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${WIDTH} ${HEIGHT}"><defs>${LIGHT}</defs>${STADIUM}${crowd(time)}${BOARDS}${GRASS}${LINES}${time < IN_NET ? '' : ball(time)}${net(time)}${keeper(time)}${striker(time)}${time < IN_NET ? ball(time) : ''}<path d="M0 0H640V360H0Z" fill="url(#light)"/>${confetti(time)}${shout(time)}</svg>`;

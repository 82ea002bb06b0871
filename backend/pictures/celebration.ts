/*
 * Draws a scorer as a square SVG of 320 by 320, with the portrait from drawPlayer set inside it. A
 * pose is a pair of arms, each given by elbow and hand; drawCelebration looks the pair up by
 * number and drawArm joins it to the shoulders. All points share the square's coordinates, with y
 * growing downwards.
 */
import type { Club } from '../football/clubs';
import { brightness, darker, lighter, mix, NIGHT, vividOf } from '../football/colors';
import { pick, randomFor } from '../football/random';
import type { Footballer } from '../football/squads';
import { drawPlayer, skinOf } from './portrait';

type Point = readonly [x: number, y: number];

/** An arm goes from the shoulder by way of the elbow to the hand. */
type Arm = readonly [elbow: Point, hand: Point];

/**
 * Left in the picture first. The two lie evenly about the middle, as 92 and 228 add up to 320, so
 * mirrored arms fit the other shoulder.
 */
const SHOULDERS: readonly [Point, Point] = [
  [92, 266],
  [228, 266],
];
const DOWN: Arm = [
  [66, 318],
  [70, 360],
];
/**
 * Flips an arm about the line x = 160: the raised elbow at 44 goes to 276 and its hand from 58 to
 * 262.
 */
const mirrored = ([elbow, hand]: Arm): Arm => [
  [320 - elbow[0], elbow[1]],
  [320 - hand[0], hand[1]],
];
const UP: Arm = [
  [44, 196],
  [58, 104],
];
const WIDE: Arm = [
  [34, 236],
  [14, 164],
];
const HEART: Arm = [
  [52, 176],
  [138, 66],
];
const EAR: Arm = [
  [36, 232],
  [86, 186],
];
const FLEXED: Arm = [
  [24, 246],
  [56, 176],
];
const TO_THE_SKY: Arm = [
  [66, 168],
  [92, 54],
];

/** Left and right arm of each way to celebrate. */
const POSES: readonly (readonly [Arm, Arm])[] = [
  [UP, mirrored(UP)],
  [HEART, mirrored(HEART)],
  [TO_THE_SKY, mirrored(DOWN)],
  [EAR, mirrored(WIDE)],
  [FLEXED, mirrored(FLEXED)],
  [WIDE, mirrored(WIDE)],
];
export const CELEBRATION_POSES = POSES.length;

/**
 * Drawn over the mouth in the square's own coordinates, so it has to move along if the portrait is
 * placed elsewhere.
 */
const SHOUT =
  '<path d="M144 217Q160 213 176 217Q175 241 160 241Q145 241 144 217Z" fill="#5a1512"/><path d="M147 218Q160 215 173 218L172 223Q160 221 148 223Z" fill="#fff"/><path d="M151 235Q160 229 169 235Q166 240 160 240Q154 240 151 235Z" fill="#d65a4c"/>';

const line = (points: readonly Point[], color: string, width: number): string =>
  `<path d="M${points.map(point => point.join(' ')).join('L')}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;

const drawArm = (shoulder: Point, [elbow, hand]: Arm, sleeve: string, skin: string): string => {
  // The sleeve ends 70% of the way to the elbow. For the left raised arm that is 58.4 across and
  // 217 down.
  const cuff: Point = [
    shoulder[0] + (elbow[0] - shoulder[0]) * 0.7,
    shoulder[1] + (elbow[1] - shoulder[1]) * 0.7,
  ];
  // The wider sleeve is painted after the skin so that it covers the arm's upper end.
  return `${line([cuff, elbow, hand], skin, 25)}${line([shoulder, cuff], sleeve, 40)}<circle cx="${hand[0]}" cy="${hand[1]}" r="17" fill="${skin}"/><circle cx="${hand[0]}" cy="${hand[1]}" r="17" fill="none" stroke="${darker(skin, 0.25)}" stroke-opacity=".35" stroke-width="2"/>`;
};

/** A player who has just scored, in the light of the club's colours. `pose` counts from 0. */
export const drawCelebration = (player: Footballer, club: Club, pose: number): string => {
  const main = vividOf(club.colors);
  const random = randomFor(player.id, 'celebration', pose);
  const skin = skinOf(player);
  const sleeve = (color: string): string => darker(color, brightness(color) > 0.8 ? 0.08 : 0);
  // A shirt in halves has its second colour on this side.
  const rightSleeve = club.colors[club.pattern === 'halves' ? 1 : 0];
  // Larger numbers start over: pose 7 of these six is the pair at index 1.
  const [left, right] = POSES[pose % POSES.length]!;
  const rays = Array.from(
    { length: 14 },
    (_, n) =>
      `<path transform="rotate(${(n * 360) / 14 + pose * 9} 160 170)" d="M160 170L138 -120H182Z" fill="#fff" opacity="${n % 2 ? 0.05 : 0.11}"/>`,
  );
  const paper = Array.from({ length: 46 }, () => {
    const color = pick(random, [lighter(main, 0.6), '#fff', '#ffd75e', club.colors[1]]);
    const turn = Math.floor(random() * 360);
    return `<rect width="9" height="5" fill="${color}" transform="translate(${Math.floor(random() * 320)} ${Math.floor(random() * 300)}) rotate(${turn})"/>`;
  });
  // Gives the nested picture a place and size by adding attributes to its first tag. This relies
  // on the portrait containing that tag followed by a space; otherwise the text would come back
  // unchanged.
  const face = drawPlayer(player, club).replace(
    '<svg ',
    '<svg x="40" y="84" width="240" height="240" ',
  );
  // The portrait follows the arms and covers where they meet the body; the mouth has to come after
  // the portrait.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 320 320"><defs><radialGradient id="bg"><stop offset="0" stop-color="${lighter(main, 0.25)}"/><stop offset="1" stop-color="${mix(NIGHT, main, 0.4)}"/></radialGradient></defs><path d="M0 0H320V320H0Z" fill="url(#bg)"/>${rays.join('')}${paper.join('')}${drawArm(SHOULDERS[0], left, sleeve(club.colors[0]), skin)}${drawArm(SHOULDERS[1], right, sleeve(rightSleeve), skin)}${face}${SHOUT}</svg>`;
};

import { BODY, HEAD, NECK } from '../figure/measures';
import type { Spot } from '../spots';
import { CAPTION_HEIGHT, type Size } from './camera';

/** The room that a name takes up; `x` and `y` are its middle, the rest are halves. */
interface Box extends Spot {
  width: number;
  height: number;
}

/** px of a letter, of the space around the text, and of the line; as the style sheet has them. */
const LETTER = 7.4;
const PADDING = 14;
const HEIGHT = 21;
const WIDEST = 96;

export const boxOf = (name: string): Pick<Box, 'width' | 'height'> => ({
  width: Math.min(WIDEST, name.length * LETTER + PADDING) / 2,
  height: HEIGHT / 2,
});

/**
 * Where a name may stand, from the spot between the feet to its middle; the first is the usual place. Under the feet
 * and to either side of that, beside the body, above the head.
 */
export const placesFor = ({ width }: Pick<Box, 'width'>, figure: number): Spot[] => {
  const under = 8 * figure + HEIGHT / 2;
  const beside = width + 17 * figure;
  return [
    { x: 0, y: under },
    { x: -width * 0.72, y: under },
    { x: width * 0.72, y: under },
    { x: -beside, y: -12 * figure },
    { x: beside, y: -12 * figure },
    { x: 0, y: -(BODY.height + NECK + 4) * figure - HEIGHT / 2 },
  ];
};

const partCovered = (name: Box, face: Spot, radius: number): number => {
  const dx = Math.max(0, Math.abs(face.x - name.x) - name.width);
  const dy = Math.max(0, Math.abs(face.y - name.y) - name.height);
  return Math.max(0, (radius + 2 - Math.hypot(dx, dy)) / radius);
};

const meets = (a: Box, b: Box): boolean =>
  Math.abs(a.x - b.x) < a.width + b.width + 3 && Math.abs(a.y - b.y) < a.height + b.height + 2;

const leaves = (
  { x, y, width, height }: Box,
  { stage, caption: [from, to] }: Obstacles,
): boolean => {
  const isOverCaption = x + width > from && x - width < to;
  const end = stage.height - (isOverCaption ? CAPTION_HEIGHT.ended : 0);
  return x < width || x > stage.width - width || y < height || y > end - height;
};

/** What is in the way at one moment. */
export interface Obstacles {
  stage: Size;
  /** The part of the lower edge that the caption covers. */
  caption: readonly [from: number, to: number];
  /** Size of the figures. */
  figure: number;
  faces: Spot[];
  names: Box[];
}

/** How bad a place is, in covered faces. */
export const costOf = (name: Box, obstacles: Obstacles): number => {
  const { figure, faces, names } = obstacles;
  const covered = faces.map(face => partCovered(name, face, (HEAD / 2) * figure));
  return (
    covered.reduce((sum, part) => sum + part, 0) +
    names.filter(other => meets(name, other)).length +
    (leaves(name, obstacles) ? 1 : 0)
  );
};

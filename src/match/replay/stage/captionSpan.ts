import { clamp } from '../../../domain/base/clamp';
import type { ReplayScene } from '../scene';
import type { Size } from './camera';

/** As in the style sheet: the font's size, a letter's width as a share of that, and the px around the words. */
const FONT = { ofWidth: 0.05, least: 15, most: 22 };
const LETTER = 0.4;
const AROUND = 78;
const WIDEST = 0.92;

/** The part of the picture's lower edge that the caption covers at that time. */
export const captionSpan = (
  { captions, goal }: ReplayScene,
  { width }: Pick<Size, 'width'>,
  time: number,
): [from: number, to: number] => {
  const font = clamp(width * FONT.ofWidth, FONT.least, FONT.most);
  const { text } = captions.findLast(({ t }) => t <= time) ?? captions[0]!;
  const reach = Math.min(width * WIDEST, AROUND + text.length * LETTER * font);
  return goal && goal.x < 50 ? [width - reach, width] : [0, reach];
};

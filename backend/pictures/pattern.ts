import type { Pattern } from '../football/clubs.data';

interface Box {
  width: number;
  height: number;
}

const rect = (x: number, y: number, width: number, height: number, fill: string): string =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" fill="${fill}"/>`;

/** How wide one stripe or hoop is, as a share of the whole. */
const STRIPE = 1 / 7;

/** What lies over the first colour. */
const OVER: Readonly<Record<Pattern, (box: Box, second: string, third: string) => string>> = {
  plain: () => '',
  stripes: ({ width: w, height: h }, second) =>
    [1, 3, 5].map(n => rect(n * STRIPE * w, 0, STRIPE * w, h, second)).join(''),
  hoops: ({ width: w, height: h }, second) =>
    [1, 3, 5].map(n => rect(0, n * STRIPE * h, w, STRIPE * h, second)).join(''),
  halves: ({ width: w, height: h }, second) => rect(w / 2, 0, w / 2, h, second),
  quarters: ({ width: w, height: h }, second) =>
    rect(w / 2, 0, w / 2, h / 2, second) + rect(0, h / 2, w / 2, h / 2, second),
  sash: ({ width: w, height: h }, second) =>
    `<path d="M0 ${0.18 * h}L0 ${0.46 * h}L${w} ${0.92 * h}V${0.64 * h}Z" fill="${second}"/>`,
  band: ({ width: w, height: h }, second) => rect(0, 0.36 * h, w, 0.28 * h, second),
  pale: ({ width: w, height: h }, second) => rect(0.34 * w, 0, 0.32 * w, h, second),
  cross: ({ width: w, height: h }, second) =>
    rect(0.4 * w, 0, 0.2 * w, h, second) + rect(0, 0.38 * h, w, 0.2 * h, second),
  chevron: ({ width: w, height: h }, second) =>
    `<path d="M0 ${0.2 * h}L${w / 2} ${0.5 * h}L${w} ${0.2 * h}V${0.46 * h}L${w / 2} ${0.76 * h}L0 ${0.46 * h}Z" fill="${second}"/>`,
  tricolour: ({ width: w, height: h }, second, third) =>
    rect(w / 3, 0, w / 3, h, second) + rect((2 * w) / 3, 0, w / 3, h, third),
};

/** A field in a club's colours. */
export const drawPattern = (
  pattern: Pattern,
  [first, second, third = second]: readonly [string, string, ...string[]],
  box: Box,
): string => rect(0, 0, box.width, box.height, first) + OVER[pattern](box, second, third);

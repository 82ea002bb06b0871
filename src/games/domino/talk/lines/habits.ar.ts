import type { Lines } from '../lineLists';

export const habits: Lines = {
  // this player always throws the heaviest tile first
  fa: `
  `,
  sa: `
  `,
  xa: `
  `,

  // this player plays light tiles and saves the heavy ones
  fc: `
  `,
  sc: `
  `,
  xc: `
  `,

  // this player plays {n} whenever there is a choice
  fq: `
  `,
  sq: `
  `,
  xq: `
  `,

  // this player moves at once, without thinking
  fy: `
  `,
  sy: `
  `,
  xy: `
  `,

  // this person took more than twelve seconds over a move
  st: `
  `,
  xt: `
  `,
};

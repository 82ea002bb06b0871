import type { Lines } from '../lineLists';

export const roundEnds: Lines = {
  // this loser was left with the most pips; {n} counts them (20 or more)
  fn: `
  `,
  sn: `
  `,
  xn: `
  `,

  // this player was one tile from going out, and lost the round
  fj: `
  `,
  sj: `
  `,
  xj: `
  `,

  // the table is blocked and lost, and the speaker still holds the blank double
  fz: `
  `,
  sz: `
  `,
  xz: `
  `,

  // the table is blocked, and own side wins the count
  ff: `
  `,
  sf: `
  `,
  xf: `
  `,

  // the table is blocked, and own side loses the count
  fx: `
  `,
  sx: `
  `,
  xx: `
  `,
};

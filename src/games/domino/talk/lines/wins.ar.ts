import type { Lines } from '../lineLists';

export const wins: Lines = {
  // own side leads by 90 points or more; {n} is the lead
  f2: `
  `,
  s2: `
  `,
  x2: `
  `,

  // own side won the game
  fv: `
  `,
  sv: `
  `,
  xv: `
  `,

  // the others won the game
  fd: `
  `,
  sd: `
  `,
  xd: `
  `,

  // own side won its second or later round in a row; {n} counts them
  so: `
  `,
  xo: `
  `,

  // the others won their second or later round in a row; {n} counts them
  sl: `
  `,
  xl: `
  `,
};

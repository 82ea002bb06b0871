import type { Lines } from '../lineLists';

export const gifts: Lines = {
  // my own bad move gave the round away
  f0: `
  `,
  s0: `
  `,
  x0: `
  `,

  // my partner threw our round away
  f1: `
  `,
  s1: `
  `,
  x1: `
  `,

  // this player threw the round away: thanks for the gift
  f9: `
  `,
  s9: `
  `,
  x9: `
  `,
};

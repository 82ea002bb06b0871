import type { Lines } from '../lineLists';

export const passes: Lines = {
  // a person's third, fifth … pass of the round; {n} counts them
  f3: `
  `,
  s3: `
  `,
  x3: `
  `,

  // own side has to pass
  fg: `
  `,
  sg: `
  `,
  xg: `
  `,

  // an opponent has to pass
  fm: `
  `,
  sm: `
  `,
  xm: `
  `,

  // an opponent draws from the boneyard
  su: `
  `,
  xu: `
  `,

  // an opponent passes once more on the same number; {n} names it
  sp: `
  `,
  xp: `
  `,
};

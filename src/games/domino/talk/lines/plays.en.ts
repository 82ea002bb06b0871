import type { Lines } from '../lineLists';

export const plays: Lines = {
  // own side played a double, won the round or is down to one tile
  fb: `
  `,
  sb: `
  `,
  xb: `
  `,

  // an opponent played a double or won the round
  fe: `
  `,
  se: `
  `,
  xe: `
  `,

  // own side played the blank double
  fk: `
  `,
  sk: `
  `,
  xk: `
  `,

  // an opponent played the blank double
  fh: `
  `,
  sh: `
  `,
  xh: `
  `,

  // an opponent is down to one tile
  fw: `
  `,
  sw: `
  `,
  xw: `
  `,
};

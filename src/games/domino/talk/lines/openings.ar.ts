import type { Lines } from '../lineLists';

export const openings: Lines = {
  // a new round of the game is dealt
  f4: `
  `,
  s4: `
  `,
  x4: `
  `,

  // a game starts
  fs: `
  `,
  ss: `
  `,
  xs: `
  `,

  // the double six has opened the game
  fi: `
  `,
  si: `
  `,
  xi: `
  `,

  // the deal: this player must open the game with a double
  nfo: `
  `,
  nso: `
  `,
  nxo: `
  `,
};

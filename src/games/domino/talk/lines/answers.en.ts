import type { Lines } from '../lineLists';

export const answers: Lines = {
  // answers a boast
  f5: `
  `,
  s5: `
  `,
  x5: `
  `,

  // answers an insult
  f6: `
  `,
  s6: `
  `,
  x6: `
  `,

  // answers a friendly word
  f7: `
  `,
  s7: `
  `,
  x7: `
  `,

  // answers a taunt
  f8: `
  `,
  s8: `
  `,
  x8: `
  `,

  // a comeback to an emoji or a quick word
  fr: `
  `,
  sr: `
  `,
  xr: `
  `,
};

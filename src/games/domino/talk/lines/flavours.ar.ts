import type { Lines } from '../lineLists';

export const flavours: Lines = {
  // opens a line
  prefix_f: `
  `,

  // closes a line
  suffix_f: `
  `,

  // opens a line
  prefix_s: `
  `,

  // closes a line
  suffix_s: `
  `,

  // opens a line
  prefix_x: `
  `,

  // closes a line
  suffix_x: `
  `,

  // {v}: what savage lines call people
  vocatives: `
  `,
};

import type { Lines } from '../lineLists';

export const backTalk: Lines = {
  // answers a laugh
  tfe: `
  `,
  tse: `
  `,
  txe: `
  `,

  // answers respect
  tff: `
  `,
  tsf: `
  `,
  txf: `
  `,

  // answers a bet or a rematch
  tfg: `
  `,
  tsg: `
  `,
  txg: `
  `,

  // answers "calm down, play"
  tfh: `
  `,
  tsh: `
  `,
  txh: `
  `,

  // answers "you cheat"
  tfi: `
  `,
  tsi: `
  `,
  txi: `
  `,

  // answers "you are lucky"
  tfj: `
  `,
  tsj: `
  `,
  txj: `
  `,
};

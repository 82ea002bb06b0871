import type { Lines } from '../lineLists';

export const chips: Lines = {
  // brag: the game is mine
  ufa: `
  `,
  usa: `
  `,
  uxa: `
  `,

  // insult: hits back
  ufb: `
  `,
  usb: `
  `,
  uxb: `
  `,

  // friendly: praise, thanks
  ufc: `
  `,
  usc: `
  `,
  uxc: `
  `,

  // taunt: is that all?
  ufd: `
  `,
  usd: `
  `,
  uxd: `
  `,

  // laughter
  ufe: `
  `,
  use: `
  `,
  uxe: `
  `,

  // respect for a play
  uff: `
  `,
  usf: `
  `,
  uxf: `
  `,

  // a bet, a rematch
  ufg: `
  `,
  usg: `
  `,
  uxg: `
  `,

  // calm down and play on
  ufh: `
  `,
  ush: `
  `,
  uxh: `
  `,

  // somebody cheats
  ufi: `
  `,
  usi: `
  `,
  uxi: `
  `,

  // somebody is only lucky
  ufj: `
  `,
  usj: `
  `,
  uxj: `
  `,
};

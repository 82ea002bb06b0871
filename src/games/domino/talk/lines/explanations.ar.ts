import type { Lines } from '../lineLists';

export const explanations: Lines = {
  // I had no other move
  nfa: `
  `,
  nsa: `
  `,
  nxa: `
  `,

  // I got rid of a double: {n} its number, {d} its name
  nfb: `
  `,
  nsb: `
  `,
  nxb: `
  `,

  // I dumped my heaviest tile: {n} and {m} its numbers, {t} its name
  nfc: `
  `,
  nsc: `
  `,
  nxc: `
  `,

  // the next player has neither open number, {n} nor {m}
  nfd: `
  `,
  nsd: `
  `,
  nxd: `
  `,

  // the next player lacks one open number, {n}
  nfe: `
  `,
  nse: `
  `,
  nxe: `
  `,

  // I opened {n} because I hold three or more of it
  nff: `
  `,
  nsf: `
  `,
  nxf: `
  `,

  // I opened {n} for my partner, who keeps playing it
  nfg: `
  `,
  nsg: `
  `,
  nxg: `
  `,
};

import type { Lines } from '../lineLists';

export const readings: Lines = {
  // {n} is dead: all seven of its tiles are on the table
  nfh: `
  `,
  nsh: `
  `,
  nxh: `
  `,

  // one last tile of {n} is out there
  nfl: `
  `,
  nsl: `
  `,
  nxl: `
  `,

  // a pass with {n} at both ends: the passer has none of it
  nfi: `
  `,
  nsi: `
  `,
  nxi: `
  `,

  // a pass at {n} and {m}: the passer has neither
  nfj: `
  `,
  nsj: `
  `,
  nxj: `
  `,

  // after a pass, a guess: the passer must be sitting on plenty of {n}
  nfk: `
  `,
  nsk: `
  `,
  nxk: `
  `,

  // the mover shut out their own partner; {n} is one of the ends
  nfm: `
  `,
  nsm: `
  `,
  nxm: `
  `,

  // you shut me out, partner: I can play neither end; {n} is one of them
  nfn: `
  `,
  nsn: `
  `,
  nxn: `
  `,
};

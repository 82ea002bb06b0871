import { channels } from '../colors';

const NAMED = {
  Red: '#d8141e',
  Claret: '#7a2038',
  Orange: '#f07818',
  Yellow: '#fbd510',
  Gold: '#caa030',
  Green: '#0b8a45',
  Turquoise: '#2ec4a6',
  'Sky blue': '#80c4ee',
  Blue: '#0a58b4',
  Navy: '#142a5c',
  Purple: '#5c2e9a',
  Black: '#161616',
  White: '#fafafa',
} as const;

const distance = (a: string, b: string): number => {
  const other = channels(b);
  return channels(a).reduce((sum, value, place) => sum + (value - other[place]!) ** 2, 0);
};

/** What people call a colour: "#ef0107" is red. */
export const colorName = (hex: string): string =>
  Object.entries(NAMED).reduce((best, named) =>
    distance(hex, named[1]) < distance(hex, best[1]) ? named : best,
  )[0];

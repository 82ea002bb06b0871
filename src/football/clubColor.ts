/** Colour words of a team's record. White is none: a page can't wear it, so the next word counts. */
const CLUB_COLORS: ReadonlyMap<string, string> = new Map([
  ['red', '#d7263d'],
  ['blue', '#1f6fd1'],
  ['black', '#222a35'],
  ['yellow', '#f2c200'],
  ['green', '#1f9d55'],
  ['claret', '#7a1f3d'],
  ['orange', '#f08a24'],
  ['sky', '#4aa8e0'],
  ['navy', '#12295c'],
  ['purple', '#6a3fb5'],
  ['maroon', '#7a1f3d'],
  ['gold', '#d4a017'],
]);

const DEFAULT_COLOR = '#1fb6d4';
const HEX = /^#[0-9a-f]{6}$/i;

/** Worn while a club's own colour isn't known. */
export const NIGHT = '#2b3a67';

/** The colour that a team's record names, in words ("Claret and Blue") or as a code. */
export const clubColor = (
  team: { colors?: string | null } | null | undefined,
  fallback = DEFAULT_COLOR,
): string => {
  const text = team?.colors?.trim() ?? '';
  if (HEX.test(text)) return text;
  const words = text.toLowerCase().split(/[^a-z]+/);
  const word = words.find(each => CLUB_COLORS.has(each));
  return word ? CLUB_COLORS.get(word)! : fallback;
};

const WHITE = 255;
const BLACK = 0;

/** The colours that an element and all in it wear for a club. */
export const clubColorVars = (color: string): Record<`--club${string}`, string> => {
  const isCode = HEX.test(color);
  const channels = isCode
    ? [1, 3, 5].map(place => Number.parseInt(color.slice(place, place + 2), 16))
    : [];
  const towards = (target: number, share: number): string => {
    const mixed = channels.map(channel => Math.round(channel + (target - channel) * share));
    return `#${mixed.map(channel => channel.toString(16).padStart(2, '0')).join('')}`;
  };
  const seeThrough = (alpha: string): string => `rgba(${channels.join()},${alpha})`;
  return {
    '--club': color,
    '--club-light': isCode ? towards(WHITE, 0.25) : color,
    '--club-dark': isCode ? towards(BLACK, 0.45) : color,
    '--club-soft': isCode ? seeThrough('.38') : color,
    '--club-line': isCode ? seeThrough('.6') : color,
    '--club-glow': isCode ? seeThrough('.7') : color,
  };
};

/*
 * Chooses shirt, shorts and sock colours for two sides and one keeper kit that keepers of either
 * side share. The home colour is fixed first, the away colour is tested against it, and the
 * keeper's against both, so the order matters.
 */
import type { Side } from '../../domain/match/match';

export interface ReplayKit {
  shirt: string;
  shorts: string;
  sock: string;
}

export interface ReplayKits {
  home: ReplayKit;
  away: ReplayKit;
  keeper: ReplayKit;
}

const HOME = '#d7263d';
const AWAY = '#1f6fd1';
const DARK = '#222a35';
const LIGHT = '#f1f4f8';
/** The away side's change colours, against a dark and against a light opponent. */
const CHANGE = { onDark: '#e8eef5', onLight: DARK };
const KEEPERS = ['#f2c200', '#ff6fb5', '#7cf26a', '#ff8c2b'];
const KEEPER_OF_LAST_RESORT = '#7cf26a';

/** Colours nearer than this look alike; a keeper's has to differ more. */
const SAME = 90;
const KEEPER_SAME = 110;

type Rgb = [red: number, green: number, blue: number];
const GREY: Rgb = [128, 128, 128];

/**
 * Reads six-digit hex only: '#1f6fd1' gives 31, 111, 209. Anything else, even '#fff', becomes grey
 * instead of NaN, which would make every later comparison false.
 */
const rgbOf = (colour: string): Rgb => {
  if (!/^#[0-9a-f]{6}$/i.test(colour)) return GREY;
  const value = Number.parseInt(colour.slice(1), 16);
  return [value >> 16, (value >> 8) & 255, value & 255];
};

const distance = (a: string, b: string): number => {
  const [from, to] = [rgbOf(a), rgbOf(b)];
  return Math.hypot(from[0] - to[0], from[1] - to[1], from[2] - to[2]);
};

const luma = (colour: string): number => {
  const [red, green, blue] = rgbOf(colour);
  return 0.299 * red + 0.587 * green + 0.114 * blue;
};

const outfield = (colour: string): ReplayKit => ({
  shirt: colour,
  shorts: luma(colour) > 170 ? DARK : LIGHT,
  sock: colour,
});

/** What both sides and a keeper wear, so that nobody is taken for an opponent. */
export const replayKits = (home?: string | null, away?: string | null): ReplayKits => {
  const ours = home || HOME;
  const wanted = away || AWAY;
  // The default home red has a luma of about 93, so the light change kit would be the one to use.
  const change = luma(ours) > 150 ? CHANGE.onLight : CHANGE.onDark;
  // The default colours lie about 247 apart, so away keeps its own. Two unreadable colours both
  // count as grey, distance 0, and away changes.
  const theirs = distance(ours, wanted) < SAME ? change : wanted;
  const stands = (colour: string) =>
    distance(colour, ours) > KEEPER_SAME && distance(colour, theirs) > KEEPER_SAME;
  const keeper = KEEPERS.find(stands) ?? KEEPER_OF_LAST_RESORT;
  return {
    home: outfield(ours),
    away: outfield(theirs),
    keeper: { shirt: keeper, shorts: DARK, sock: keeper },
  };
};

/**
 * The role is checked before the side, so a keeper never gets the outfield colours.
 */
export const kitFor = (kits: ReplayKits, role: string, side: Side | 'ref'): ReplayKit => {
  if (role === 'keeper') return kits.keeper;
  return side === 'ref' ? kits.home : kits[side];
};

import type { LineupPlayer, LineupSide } from '../../domain/clubs/lineups';

/** `x` from left to right, `y` from the side's own goal line to the opponent's, in percent. */
export type PlacedPlayer = LineupPlayer & { x: number; y: number };

const KEEPER_Y = 8;
const PITCH_DEPTH = 80;
const LAST = 99;

/** The first row that fits names the line: 0 the goal, 3 the attack. */
const LINE_CODES: readonly (readonly [line: number, codes: RegExp])[] = [
  [0, /^GK?$/],
  [2, /^C?DM/],
  [1, /^(?:D|CB|CD|LB|RB|WB|SW)/],
  [2, /^(?:M|CM|AM|LM|RM|CAM)/],
];
const ATTACK = 3;

/** From far left to far right. */
const LATERAL_CODES: readonly (readonly [place: number, codes: RegExp])[] = [
  [-1, /-L$|^L[CD]/],
  [1, /-R$|^R[CD]/],
  [-2, /^L[A-Z]/],
  [2, /^R[A-Z]/],
];

const lookUp = (
  rows: readonly (readonly [number, RegExp])[],
  pos: string | undefined,
  otherwise: number,
): number => {
  const code = (pos ?? '').toUpperCase();
  return rows.find(([, codes]) => codes.test(code))?.[0] ?? otherwise;
};

const lineOf = ({ pos }: LineupPlayer): number => lookUp(LINE_CODES, pos, ATTACK);
const lateralOf = ({ pos }: LineupPlayer): number => lookUp(LATERAL_CODES, pos, 0);
const placeOf = ({ fp }: LineupPlayer): number => fp ?? LAST;

const inOrder = (starters: readonly LineupPlayer[]): LineupPlayer[] => {
  const hasPlaces = starters.some(({ fp }) => fp !== undefined && fp !== null);
  const rank = hasPlaces ? placeOf : lineOf;
  return [...starters].sort((a, b) => rank(a) - rank(b));
};

/** "4-3-3" as rows of 1, 4, 3 and 3; null when it doesn't add up to the players. */
const rowSizes = (formation: string | undefined, players: number): number[] | null => {
  const parts = (formation ?? '').split('-').map(Number);
  const isWhole = parts.length > 1 && parts.every(part => Number.isInteger(part) && part > 0);
  const total = parts.reduce((sum, part) => sum + part, 1);
  return isWhole && total === players ? [1, ...parts] : null;
};

const formationRows = (players: readonly LineupPlayer[], sizes: number[]): LineupPlayer[][] => {
  let taken = 0;
  return sizes.map(size => {
    const row = players.slice(taken, taken + size);
    taken += size;
    return row.sort((a, b) => lateralOf(a) - lateralOf(b) || placeOf(a) - placeOf(b));
  });
};

const lineRows = (players: readonly LineupPlayer[]): LineupPlayer[][] =>
  [0, 1, 2, ATTACK]
    .map(line => players.filter(player => lineOf(player) === line))
    .filter(row => row.length > 0);

/** The starters on the pitch, by formation, else by the lines that their positions name. */
export const layoutLineup = (side: LineupSide | null | undefined): PlacedPlayer[] => {
  const players = inOrder(side?.starters ?? []);
  const sizes = rowSizes(side?.formation, players.length);
  const rows = sizes ? formationRows(players, sizes) : lineRows(players);
  const steps = Math.max(1, rows.length - 1);
  return rows.flatMap((row, depth) =>
    row.map((player, place) => ({
      ...player,
      x: Math.round(((place + 1) / (row.length + 1)) * 100),
      y: Math.round(KEEPER_Y + (depth / steps) * PITCH_DEPTH),
    })),
  );
};

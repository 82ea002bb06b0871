import { MINUTE_MS } from '../base/time';

/** From this age on, the leaderboard page asks the server for a new ranking. */
const BOARD_MAX_AGE_MS = 5 * MINUTE_MS;

const MEDALS = ['🥇', '🥈', '🥉'];

export const medalFor = (rank: number): string => MEDALS[rank - 1] ?? String(rank);

export const isBoardOld = (ts: number | null | undefined, now = Date.now()): boolean =>
  !ts || now - ts >= BOARD_MAX_AGE_MS;

/** "75 min", or "2 h" from 90 minutes on. */
export const boardAge = (ts: number, now = Date.now()): string => {
  const minutes = Math.max(1, Math.round((now - ts) / MINUTE_MS));
  return minutes < 90 ? `${minutes} min` : `${Math.round(minutes / 60)} h`;
};

/** Everybody reads the board; the rows of players below it are read one by one, by them and their friends. */
export const MAX_BOARD_ROWS = 200;

import type { TableWishes } from './types';

/** The daily challenge: on one calendar day everybody gets the same first deal. */

/** A date as a number, such as 20261219, by this device's calendar. */
export const dayKey = (date: Date = new Date()): number =>
  date.getFullYear() * 10_000 + (date.getMonth() + 1) * 100 + date.getDate();

export const dayAdd = (key: number, days: number): number =>
  dayKey(new Date(Math.floor(key / 10_000), (Math.floor(key / 100) % 100) - 1, (key % 100) + days));

export const seedOf = (key: number): number =>
  (Math.imul(key, 2_654_435_761) ^ 1_540_483_477) >>> 0;

/** A short game against hard bots. */
export const dailyTable = (key: number): TableWishes => ({
  seed: seedOf(key),
  mode: 'teams',
  seats: 4,
  fillBots: true,
  botLevel: 'hard',
  turnSeconds: 45,
  direction: 'cw',
  targets: { game: 100, decider: 100, giga: [100, 100] },
  matchWins: 1,
});

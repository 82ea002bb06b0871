import { isRecord } from '../../domain/base/isRecord';
import { dayAdd, dayKey, seedOf } from './daily';
import type { DailyRecord, DominoStats } from './types';

/** What this device remembers of its player's games. None of it is sent anywhere. */

/** The part of the device's storage that is needed here. */
interface TextStore {
  getItem(key: string): string | null;
  setItem(key: string, text: string): void;
}

const KEYS = { stats: 'domino.stats', daily: 'domino.daily' };

const NO_GAMES: DominoStats = {
  games: 0,
  gamesWon: 0,
  streak: 0,
  best: 0,
  rounds: 0,
  roundsWon: 0,
  dominoWins: 0,
  blockWins: 0,
  insaneWins: 0,
  ach: {},
};

const NO_DAYS: DailyRecord = {
  day: 0,
  res: '',
  streak: 0,
  best: 0,
  wins: 0,
  played: 0,
  lastWin: 0,
};

/** What earns each achievement, in the order in which they are shown. */
const ACHIEVEMENTS: Record<string, (stats: DominoStats, daily: DailyRecord) => boolean> = {
  first_win: stats => stats.gamesWon >= 1,
  streak3: stats => stats.best >= 3,
  streak5: stats => stats.best >= 5,
  games10: stats => stats.games >= 10,
  games50: stats => stats.games >= 50,
  wins25: stats => stats.gamesWon >= 25,
  block_win: stats => stats.blockWins >= 1,
  domino10: stats => stats.dominoWins >= 10,
  insane_win: stats => stats.insaneWins >= 1,
  daily1: (_, daily) => daily.wins >= 1,
  daily3: (_, daily) => daily.best >= 3,
};

/** What is stored, over the start values; what can't be read counts as nothing. */
const load = <Stored extends object>(store: TextStore, key: string, start: Stored): Stored => {
  try {
    const stored: unknown = JSON.parse(store.getItem(key) ?? 'null');
    return isRecord(stored) ? { ...start, ...stored } : { ...start };
  } catch {
    return { ...start };
  }
};

const save = (store: TextStore, key: string, value: object): void => {
  try {
    store.setItem(key, JSON.stringify(value));
  } catch {
    // A full or forbidden storage must not end the game.
  }
};

/** The calls that record something return the achievements it earned. */
interface DominoRecord {
  ids: string[];
  dayKey: typeof dayKey;
  dayAdd: typeof dayAdd;
  seedOf: typeof seedOf;
  create(store: TextStore): DominoRecord;
  get(): { stats: DominoStats; daily: DailyRecord };
  doneToday(day?: number): boolean;
  /** The run of daily wins that can still go on. */
  streakNow(day?: number): number;
  onRound(round: { mine: boolean; tie: boolean; type: string }): string[];
  onGame(game: { mine: boolean; insane: boolean }): string[];
  /** Only the first try of a day counts. */
  onDaily(daily: { mine: boolean; day: number }): string[];
}

export const createRecord = (store: TextStore): DominoRecord => {
  const stats = load(store, KEYS.stats, NO_GAMES);
  const daily = load(store, KEYS.daily, NO_DAYS);
  stats.ach = isRecord(stats.ach) ? { ...stats.ach } : {};

  /** Stores both records and returns what was just earned. */
  const check = (): string[] => {
    const earned = Object.keys(ACHIEVEMENTS).filter(
      id => !Object.hasOwn(stats.ach, id) && ACHIEVEMENTS[id]!(stats, daily),
    );
    for (const id of earned) stats.ach[id] = Date.now();
    save(store, KEYS.stats, stats);
    save(store, KEYS.daily, daily);
    return earned;
  };

  return {
    ids: Object.keys(ACHIEVEMENTS),
    dayKey,
    dayAdd,
    seedOf,
    create: createRecord,
    get: () => ({ stats: { ...stats, ach: { ...stats.ach } }, daily: { ...daily } }),
    doneToday: (day = dayKey()) => daily.day === day,
    streakNow: (day = dayKey()) =>
      daily.lastWin === day || daily.lastWin === dayAdd(day, -1) ? daily.streak : 0,

    onRound({ mine, tie, type }) {
      stats.rounds += 1;
      if (mine && !tie) {
        stats.roundsWon += 1;
        if (type === 'blocked') stats.blockWins += 1;
        else stats.dominoWins += 1;
      }
      return check();
    },

    onGame({ mine, insane }) {
      stats.games += 1;
      stats.streak = mine ? stats.streak + 1 : 0;
      if (mine) {
        stats.gamesWon += 1;
        stats.best = Math.max(stats.best, stats.streak);
        if (insane) stats.insaneWins += 1;
      }
      return check();
    },

    onDaily({ mine, day }) {
      if (day === daily.day) return [];
      daily.day = day;
      daily.played += 1;
      daily.res = mine ? 'win' : 'loss';
      if (mine) {
        daily.streak = daily.lastWin === dayAdd(day, -1) ? daily.streak + 1 : 1;
        daily.lastWin = day;
        daily.wins += 1;
        daily.best = Math.max(daily.best, daily.streak);
      } else daily.streak = 0;
      return check();
    },
  };
};

/** A store that forgets, for tests and for a server. */
const memory = (): TextStore => {
  const texts = new Map<string, string>();
  return {
    getItem: key => texts.get(key) ?? null,
    setItem: (key, text) => void texts.set(key, String(text)),
  };
};

/** Looked up at each use: where storage is forbidden, merely looking at it fails. */
const deviceStorage = () => (globalThis as { localStorage?: TextStore }).localStorage;

const deviceStore: TextStore = {
  getItem: key => deviceStorage()?.getItem(key) ?? null,
  setItem: (key, text) => deviceStorage()?.setItem(key, text),
};

export const DominoMeta = { ...createRecord(deviceStore), memory };

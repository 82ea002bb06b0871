import type { DbAdapter, OnError, OnValue, Stop } from '../../domain/base/dbAdapter';
import { STRICT_NAME_PATTERN } from '../../domain/base/idRules';

export const GAMES_ROOT = 'app_data/games';
export const GAME_ID_PATTERN = /^[a-z][a-z0-9-]{1,11}$/;
/** In characters of JSON: listeners download the whole value each time it changes. */
export const GAME_VALUE_MAX = 32 * 1024;
const MAX_STEPS = 8;

/** One game's own part of the database; paths are relative to `base`. */
export interface GameStore {
  readonly base: string;
  get(path: string): Promise<unknown>;
  set(path: string, value: unknown, options?: { quiet?: boolean }): Promise<void>;
  remove(path: string): Promise<void>;
  subscribe(path: string, onValue: OnValue, onError?: OnError): Stop;
  /** `update` may run several times, and returns nothing to leave the value as it is. */
  transact(
    path: string,
    update: (current: unknown) => unknown,
  ): Promise<{ committed: boolean; value: unknown }>;
  /** The server's time, to compare with times that other players have written. */
  now(): number;
}

interface GameStores {
  scope(gameId: string): GameStore;
}

/** An adapter may come without a clock or safe steps. */
type GameDatabase = Pick<DbAdapter, 'get' | 'set' | 'subscribe'> &
  Partial<Pick<DbAdapter, 'transact' | 'clockOffset'>>;

export const gamePath = (path: string): string => {
  const steps = String(path ?? '').split('/');
  if (steps.length > MAX_STEPS || !steps.every(step => STRICT_NAME_PATTERN.test(step))) {
    throw new Error('Invalid game path');
  }
  return steps.join('/');
};

export const jsonLength = (value: unknown): number => {
  try {
    return JSON.stringify(value ?? null).length;
  } catch {
    throw new Error('This value cannot be saved');
  }
};

const checkSize = (value: unknown): void => {
  if (jsonLength(value) > GAME_VALUE_MAX) throw new Error('This value is too big to save');
};

/** Gives each game a place of its own, which it can't leave. */
export const createGameStore = (db: GameDatabase): GameStores => ({
  scope: gameId => {
    if (!GAME_ID_PATTERN.test(gameId)) throw new Error('Invalid game');
    const base = `${GAMES_ROOT}/${gameId}`;
    const at = (path: string): string => `${base}/${gamePath(path)}`;

    return Object.freeze<GameStore>({
      base,
      get: async path => db.get(at(path)),
      set: async (path, value, options) => {
        if (value === undefined) throw new Error('Nothing to save');
        checkSize(value);
        await db.set(at(path), value, options);
      },
      remove: async path => db.set(at(path), null),
      subscribe: (path, onValue, onError) => db.subscribe(at(path), onValue, onError),
      transact: async (path, update) => {
        if (!db.transact) throw new Error('This database cannot do safe steps');
        return db.transact(at(path), current => {
          const next = update(current);
          if (next !== undefined) checkSize(next);
          return next;
        });
      },
      now: () => Date.now() + (Number(db.clockOffset?.()) || 0),
    });
  },
});

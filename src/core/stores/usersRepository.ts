import type { DbAdapter, OnError, Stop } from '../../domain/base/dbAdapter';
import { BAD_KEY_CHARS, requireId } from '../../domain/base/idRules';
import { isRecord } from '../../domain/base/isRecord';
import { toList } from '../../domain/base/toList';
import { withTouched } from '../../domain/base/withTouched';
import {
  type ClubFollow,
  normalizeUser,
  type PredictionRecord,
  type UserRecord,
} from '../../domain/people/user';
import { normalizeUsers } from '../../domain/people/userPatch';
import type { FairPlayReport } from '../../domain/picks/fairPlay';
import type { WriteOptions } from '../database/quietWrite';
import { readWatched } from '../database/readWatched';
import { whenConnected } from '../line/line';
import { isUnanswered } from '../line/noAnswer';
import { announceUserPatch } from '../session/announceUserPatch';
import { createLock, type ServerLock } from './lockPick';

export const USERS_ROOT = 'app_data/users';
export const BANNED_ROOT = 'app_data/banned';
const FAIR_PLAY = 'app_data/fairplay';

export interface RepositoryOptions {
  /** Locks picks on the server; without it, they are written directly. */
  serverLock?: ServerLock;
}

type Fields = Readonly<Record<string, unknown>>;
type Lists = Readonly<Record<string, object>>;

const userPath = (name: string): string => {
  if (!name || BAD_KEY_CHARS.test(name)) throw new Error('Invalid username');
  return `${USERS_ROOT}/${name}`;
};

const pickPath = (name: string, matchId: number | string): string =>
  `${userPath(name)}/predictions/${requireId(matchId, 'Invalid match id')}`;

const storedUser = (value: unknown): UserRecord | null =>
  isRecord(value) ? normalizeUser(value) : null;

const namesIn = (value: unknown): string[] =>
  toList(value).filter((name): name is string => typeof name === 'string');

/** Accounts, picks and bans. */
export const createUsersRepository = (db: DbAdapter, { serverLock }: RepositoryOptions = {}) => {
  /** Access rules judge each field separately, so each is a write of its own. A missing value removes the field. */
  const writeFields = async (
    path: string,
    fields: Fields,
    options?: WriteOptions,
  ): Promise<void> => {
    await Promise.all(
      Object.entries(fields).map(([key, value]) =>
        db.set(`${path}/${key}`, value ?? null, options),
      ),
    );
  };

  /**
   * Stores all of it or nothing. `seen` is what the person began with: entries that they didn't touch stay as they are
   * stored now.
   */
  const changeUser = async <Part extends Lists>(
    name: string,
    edited: Part,
    seen: Part,
  ): Promise<void> => {
    const path = userPath(name);
    const change = async (key: string, from: Part, to: Part): Promise<unknown[]> => {
      const { value } = await db.transact(`${path}/${key}`, stored =>
        withTouched((stored ?? {}) as object, from[key] ?? {}, to[key] ?? {}),
      );
      return [key, value];
    };
    const takeBack = (key: string): Promise<unknown> =>
      change(key, edited, seen).catch(
        error => isUnanswered(error) && whenConnected().then(() => takeBack(key)),
      );
    const changes = Object.keys(edited).map(key => change(key, seen, edited));
    try {
      announceUserPatch(name, Object.fromEntries(await Promise.all(changes)));
    } catch (error) {
      for (const made of changes) made.then(([key]) => takeBack(key as string)).catch(() => {});
      throw error;
    }
  };

  const patchUser = async (name: string, fields: Fields): Promise<void> => {
    await writeFields(userPath(name), fields);
    const news = Object.entries(fields).map(([key, value]) => [key, value ?? null]);
    announceUserPatch(name, Object.fromEntries(news));
  };

  /** If only some fields arrive, the pick must stay open, so `confirmed` is written last. */
  const patchPrediction = async (
    name: string,
    matchId: number | string,
    fields: PredictionRecord,
    options?: WriteOptions,
  ): Promise<void> => {
    const path = pickPath(name, matchId);
    const { confirmed, ...others } = fields;
    await writeFields(path, others, options);
    if (confirmed !== undefined) await writeFields(path, { confirmed }, options);
  };

  return {
    fetchAll: async (): Promise<Record<string, UserRecord>> =>
      normalizeUsers(await db.get(USERS_ROOT)),

    fetchUser: async (name: string): Promise<UserRecord | null> =>
      storedUser(await db.get(userPath(name))),

    /** For an account that will be watched from now on. Without a connection, it waits. */
    fetchFollowed: async (name: string): Promise<UserRecord | null> =>
      storedUser(await readWatched(db, userPath(name))),

    /** Returns false if the name is taken. */
    createUser: async (name: string, record: UserRecord): Promise<boolean> =>
      db.createIfAbsent(userPath(name), record),

    /** The keys of `fields` may be paths below the account. */
    patchUser,
    changeUser,

    /** Null stops following. */
    setFollow: async (
      name: string,
      clubId: number | string,
      follow: ClubFollow | null,
    ): Promise<void> =>
      patchUser(name, { [`follows/${requireId(clubId, 'Invalid club id')}`]: follow }),

    patchPrediction,

    lockPrediction: createLock({
      serverLock,
      pathOf: pickPath,
      read: path => db.get(path),
      patchPrediction,
    }),

    fetchFairPlay: async (): Promise<FairPlayReport | null> => {
      const report = await db.get(FAIR_PLAY);
      return isRecord(report) ? (report as unknown as FairPlayReport) : null;
    },

    fetchBanned: async (): Promise<string[]> => namesIn(await db.get(BANNED_ROOT)),

    setBanned: (names: readonly string[]): Promise<void> =>
      db.set(BANNED_ROOT, [...new Set(names)]),

    /** Bans or pardons one person and leaves the others as they are. Returns the whole list. */
    changeBan: async (name: string, banned: boolean): Promise<string[]> => {
      const { value } = await db.transact(BANNED_ROOT, stored => {
        const others = namesIn(stored).filter(other => other !== name);
        return banned ? [...others, name] : others;
      });
      return namesIn(value);
    },

    subscribeAll: (onUsers: (users: Record<string, UserRecord>) => void, onError?: OnError): Stop =>
      db.subscribeChildren(USERS_ROOT, storedUser, onUsers, onError),

    subscribeUser: (
      name: string,
      onUser: (user: UserRecord | null) => void,
      onError?: OnError,
    ): Stop => db.subscribe(userPath(name), value => onUser(storedUser(value)), onError),
  };
};

export type UsersRepository = ReturnType<typeof createUsersRepository>;

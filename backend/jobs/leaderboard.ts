import { childrenOf } from '../../src/domain/base/childrenOf';
import { createQueue } from '../../src/domain/base/createQueue';
import { isRecord } from '../../src/domain/base/isRecord';
import { sameJson } from '../../src/domain/base/sameJson';
import { toList } from '../../src/domain/base/toList';
import type { Match } from '../../src/domain/match/match';
import { isFinished } from '../../src/domain/match/matchStates';
import { normalizeUser, type UserRecord } from '../../src/domain/people/user';
import { MAX_BOARD_ROWS } from '../../src/domain/picks/board';
import { byReasons, type FairPlayReport, fairPlayReasons } from '../../src/domain/picks/fairPlay';
import { type BoardRow, boardRow, rankRows, type Unranked } from '../../src/domain/picks/rankUsers';
import {
  activeLeagues,
  isPending,
  MAX_FLAGGED,
  readMatches,
  settleAccount,
} from '../../src/domain/picks/settling';
import { breathe } from '../base/breathe';
import type { Database } from '../database/database';

const USERS = 'app_data/users';
const REST = 'cache_v2/boardrest';
/** What changes often in an account, and says nothing about picks and points. */
const UNRANKED_FIELDS: readonly string[] = ['inbox', 'lastCheck', 'notifPrefs', 'follows', 'quiet'];
/** How many rows below the board are stored at a time. */
const PORTION = 250;

/** What the ranking has to know about an account, which is read again only when something in it has changed. */
interface Standing {
  row: Unranked | null;
  /** Locked picks that wait for their result: match id -> league, empty when the pick names none. */
  waiting: ReadonlyMap<string, string>;
  reasons: string[];
}

type Matches = Readonly<Record<string, Match>>;

export interface Leaderboard {
  /** Settles what is over and ranks everybody. The work grows with the new results, not with the players. */
  rebuild(now: number): Promise<void>;
}

export const createLeaderboard = (database: Database): Leaderboard => {
  const adapter = database.adapter();
  /** Followers hear of a change before the call returns. A result that is written here is no news. */
  let isSettling = false;
  const db: typeof adapter = {
    ...adapter,
    transact: (path, update) => {
      isSettling = true;
      try {
        return adapter.transact(path, update);
      } finally {
        isSettling = false;
      }
    },
  };
  const standings = new Map<string, Standing>();
  let rest = new Map<string, unknown>(childrenOf(database.read(`${REST}/rows`)));
  /** Accounts to look at again. */
  const changed = new Set(database.keys(USERS));
  database.follow(USERS, (name, field) => {
    if (isSettling || (field !== null && UNRANKED_FIELDS.includes(field))) return;
    for (const each of name === null ? database.keys(USERS) : [name]) changed.add(each);
  });

  const accountOf = (name: string) => {
    const stored = database.read(`${USERS}/${name}`);
    return isRecord(stored) ? normalizeUser(stored) : null;
  };

  const rank = (name: string, user: UserRecord, matches: Matches): void => {
    const waiting = Object.entries(user.predictions ?? {})
      .filter(([, pick]) => isRecord(pick) && isPending(pick))
      .map(([id, pick]) => [id, String(pick.leagueId ?? '')] as const);
    standings.set(name, {
      row: boardRow(name, user),
      waiting: new Map(waiting),
      reasons: fairPlayReasons(user, matches),
    });
  };

  const lookAtChanged = async (matches: Matches): Promise<void> => {
    for (const name of [...changed]) {
      await breathe();
      changed.delete(name);
      const user = accountOf(name);
      if (user) rank(name, user, matches);
      else standings.delete(name);
    }
  };

  const settle = async (): Promise<Matches> => {
    const leagues = new Set(
      [...standings.values()].flatMap(({ waiting }) => [...waiting.values()]),
    );
    if (!leagues.size) return {};
    const matches = await readMatches(db, activeLeagues(leagues));
    const isOver = (id: string): boolean => matches[id] !== undefined && isFinished(matches[id]);
    const saves: Promise<readonly [string, UserRecord]>[] = [];
    for (const [name, { waiting }] of standings) {
      if (![...waiting.keys()].some(isOver)) continue;
      await breathe();
      const user = accountOf(name);
      // The disk writes many as fast as one.
      if (!user) continue;
      const save = settleAccount(db, name, user, matches);
      saves.push(save.then(settled => [name, settled.user]));
    }
    for (const [name, user] of await Promise.all(saves)) {
      await breathe();
      rank(name, user, matches);
    }
    return matches;
  };

  /** People below the board are stored by name, and only if something has moved. */
  const storeRest = async (ranked: readonly BoardRow[]): Promise<void> => {
    const next = new Map(ranked.slice(MAX_BOARD_ROWS).map(row => [row.name, row]));
    const moved = [
      ...[...next].filter(([name, row]) => !sameJson(rest.get(name), row)),
      ...[...rest.keys()].filter(name => !next.has(name)).map(name => [name, null] as const),
    ].map(([name, row]) => [`${REST}/rows/${name}`, row] as const);
    for (let from = 0; from < moved.length; from += PORTION) {
      await breathe();
      await database.writeAll(Object.fromEntries(moved.slice(from, from + PORTION)));
    }
    rest = next;
    await database.write(`${REST}/players`, next.size ? ranked.length : null);
  };

  const reportFairPlay = (now: number): Promise<void> => {
    const flagged = [...standings]
      .filter(([, { reasons }]) => reasons.length)
      .map(([name, { reasons }]) => ({ name, reasons }))
      .sort(byReasons);
    const report: FairPlayReport = {
      ts: now,
      checked: standings.size,
      flagged: flagged.slice(0, MAX_FLAGGED),
    };
    return database.write('app_data/fairplay', report);
  };

  const step = async (now: number): Promise<void> => {
    await lookAtChanged({});
    await lookAtChanged(await settle());
    const banned = new Set(toList(database.read('app_data/banned')).map(String));
    const rows = [...standings].flatMap(([name, { row }]) => (row && !banned.has(name) ? row : []));
    const ranked = rankRows(rows);
    await storeRest(ranked);
    await database.write('cache_v2/leaderboard', {
      rows: ranked.slice(0, MAX_BOARD_ROWS),
      ts: now,
    });
    await reportFairPlay(now);
  };

  const inTurn = createQueue();
  return { rebuild: now => inTurn(() => step(now)) };
};

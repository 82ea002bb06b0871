import type { DbAdapter } from '../base/dbAdapter';
import { isRecord } from '../base/isRecord';
import { toList } from '../base/toList';
import { ACTIVE_LEAGUES } from '../match/leagues';
import type { Match } from '../match/match';
import { isFinished } from '../match/matchStates';
import type { PredictionRecord, UserRecord } from '../people/user';
import { normalizeUsers } from '../people/userPatch';
import { MAX_BOARD_ROWS } from './board';
import { type FairPlayReport, scanFairPlay } from './fairPlay';
import { picksInOrder } from './picksInOrder';
import { isPaying, type SettlePatch, settlePatch } from './points';
import { type BoardRow, rankUsers } from './rankUsers';

type Accounts = Record<string, UserRecord>;
type Matches = Record<string, Match>;
type Db = Pick<DbAdapter, 'get' | 'set' | 'transact'>;

export const MAX_FLAGGED = 30;

/** The stored ranking at `cache_v2/leaderboard`. */
export interface LeaderboardSnapshot {
  rows: BoardRow[];
  ts: number;
}

/** Who comes below the stored ranking, at `cache_v2/boardrest`; missing when nobody does. */
interface BoardRest {
  /** Everybody with a rank. */
  players: number;
  rows: Record<string, BoardRow>;
}

const boardRest = (ranked: readonly BoardRow[]): BoardRest | null =>
  ranked.length > MAX_BOARD_ROWS
    ? {
        players: ranked.length,
        rows: Object.fromEntries(ranked.slice(MAX_BOARD_ROWS).map(row => [row.name, row])),
      }
    : null;

export interface BoardRebuildResult {
  players: number;
  accounts: number;
  settled: number;
  flagged: number;
}

/** What the account's locked picks get from the matches that are over. */
export const settlePredictions = (
  user: UserRecord | null | undefined,
  matches: Readonly<Matches>,
): Record<string, SettlePatch> => {
  const picks = picksInOrder(user);
  let correct = picks.filter(([, pick]) => isPaying(pick)).length;
  const patches: Record<string, SettlePatch> = {};
  for (const [id, pick] of picks) {
    const patch = settlePatch(pick, matches[id], correct);
    if (!patch) continue;
    patches[id] = patch;
    if (patch.ppEarned !== undefined) correct += 1;
  }
  return patches;
};

/** The matches of a stored list, whatever shape it was stored in. */
export const matchList = (value: unknown): Match[] =>
  toList<Match>(isRecord(value) ? (value.data ?? value.items ?? value.matches) : value);

export const isPending = (pick: PredictionRecord): boolean =>
  Boolean(pick.confirmed) && !pick.result;

/** The leagues with these ids; an empty id means all leagues. */
export const activeLeagues = (named: ReadonlySet<string>): number[] =>
  ACTIVE_LEAGUES.map(league => league.id).filter(id => named.has('') || named.has(String(id)));

/** The leagues that still owe somebody a result; null when nobody waits. A pick that names none may belong to any. */
const leaguesToRead = (accounts: Accounts): number[] | null => {
  const pending = Object.values(accounts)
    .flatMap(user => picksInOrder(user))
    .filter(([, pick]) => isPending(pick));
  if (!pending.length) return null;
  return activeLeagues(new Set(pending.map(([, pick]) => String(pick.leagueId ?? ''))));
};

/** The stored fixtures, brought up to date with the matches that the live list already has as finished. */
export const readMatches = async (db: Db, leagues: readonly number[]): Promise<Matches> => {
  const [live, ...fixtures] = await Promise.all([
    db.get('cache_v2/live'),
    ...leagues.map(id => db.get(`cache_v2/fixtures/${id}`)),
  ]);
  const matches: Matches = {};
  for (const match of fixtures.flatMap(matchList)) {
    if (match.id) matches[match.id] = match;
  }
  for (const match of matchList(live)) {
    if (match.id && isFinished(match)) matches[match.id] = { ...matches[match.id], ...match };
  }
  return matches;
};

/**
 * Stores one result in a single write, so that nobody ever sees it without its points. A pick that was
 * settled or deleted in the meantime stays as it is.
 */
const settlePick = async (db: Db, path: string, patch: SettlePatch) => {
  try {
    return await db.transact(path, current =>
      isRecord(current) && isPending(current) ? { ...current, ...patch } : undefined,
    );
  } catch {
    // The pick stays pending, and the next rebuild tries again.
    return null;
  }
};

/** Settles one account; answers it with its new results, and how many there are. */
export const settleAccount = async (
  db: Db,
  name: string,
  user: UserRecord,
  matches: Matches,
): Promise<{ user: UserRecord; settled: number }> => {
  const patches = Object.entries(settlePredictions(user, matches));
  if (!patches.length) return { user, settled: 0 };
  const saves = await Promise.all(
    patches.map(async ([id, patch]) => {
      const saved = await settlePick(db, `app_data/users/${name}/predictions/${id}`, patch);
      return { id, pick: saved?.value, isNew: saved?.committed };
    }),
  );
  const stored = saves.filter(({ pick }) => isRecord(pick)).map(({ id, pick }) => [id, pick]);
  return {
    user: { ...user, predictions: { ...user.predictions, ...Object.fromEntries(stored) } },
    settled: saves.filter(({ isNew }) => isNew).length,
  };
};

const reportFairPlay = async (
  db: Db,
  accounts: Accounts,
  byId: Matches,
  now: number,
): Promise<number> => {
  try {
    const { checked, flagged } = scanFairPlay(accounts, { byId });
    const report: FairPlayReport = { ts: now, checked, flagged: flagged.slice(0, MAX_FLAGGED) };
    await db.set('app_data/fairplay', report);
    return flagged.length;
  } catch {
    // The board matters more than the report about it.
    return 0;
  }
};

/** Settles what is over, ranks everybody, and stores the board and the fair-play report. */
export const rebuildLeaderboard = async ({
  db,
  now = Date.now(),
  settle = true,
}: {
  db: Db;
  now?: number;
  settle?: boolean;
}): Promise<BoardRebuildResult> => {
  const accounts = normalizeUsers(await db.get('app_data/users'));
  const leagues = settle ? leaguesToRead(accounts) : null;
  const matches = leagues ? await readMatches(db, leagues) : {};
  let settled = 0;
  // All at once: after a weekend, waiting for each account in turn would take a while.
  await Promise.all(
    Object.entries(accounts).map(async ([name, user]) => {
      const result = await settleAccount(db, name, user, matches);
      accounts[name] = result.user;
      settled += result.settled;
    }),
  );

  const banned = toList(await db.get('app_data/banned')).map(String);
  const ranked = rankUsers(accounts, banned);
  const rows = ranked.slice(0, MAX_BOARD_ROWS);
  const snapshot: LeaderboardSnapshot = { rows, ts: now };
  await db.set('cache_v2/boardrest', boardRest(ranked));
  await db.set('cache_v2/leaderboard', snapshot);
  const flagged = await reportFairPlay(db, accounts, matches, now);
  return { players: rows.length, accounts: Object.keys(accounts).length, settled, flagged };
};

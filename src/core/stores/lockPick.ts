import { isPermissionDenied } from '../../domain/base/isPermissionDenied';
import { isRecord } from '../../domain/base/isRecord';
import type { Choice, Match } from '../../domain/match/match';
import { canPredict, PICKS_CLOSED } from '../../domain/match/matchStates';
import type { PredictionRecord, UserRecord } from '../../domain/people/user';
import { buildPrediction } from '../../domain/picks/buildPrediction';
import { CHOSEN_ANEW, isChosenAnew } from '../../domain/picks/chosenAnew';
import { QUIET_WRITE, type WriteOptions } from '../database/quietWrite';
import { unlessCut, unlessLost, whenConnected } from '../line/line';
import { NO_ANSWER, SAVE_TIMEOUT_MS } from '../line/noAnswer';
import { withDeadline } from '../line/withDeadline';
import { pageNow } from '../page/pageClock';
import { announceUserPatch } from '../session/announceUserPatch';
import { idTokenOnDemand } from '../session/idToken';
import { askServer, type Request } from '../session/server';

/**
 * How a pick gets locked, step by step: not after kick-off; the server decides; its answer may get lost; and if it
 * gives none, the page writes the lock itself.
 */

export type LockOutcome =
  | {
      ok: true;
      /** The record now in force. */
      patch: PredictionRecord;
      /** The server had locked this pick before. */
      already?: boolean;
      by: 'server' | 'direct';
    }
  | {
      ok: false;
      error: string;
      /** The open pick that stands in the way. */
      patch?: PredictionRecord;
      by?: 'server';
    };

/**
 * `seen` are the choices that may have been stored when the lock was pressed. Any other one was made elsewhere, and
 * stays. `isMeant` is asked once the lock has waited for the line: something else may have been chosen here since.
 */
type Lock = (
  name: string,
  user: UserRecord | null | undefined,
  match: Match,
  choice: Choice,
  now?: number,
  seen?: readonly Choice[],
  isMeant?: () => boolean,
) => Promise<LockOutcome>;

interface PickStore {
  patchPrediction(
    name: string,
    matchId: string,
    fields: PredictionRecord,
    options?: WriteOptions,
  ): Promise<void>;
  lockPrediction?: Lock;
}

/** Writes the lock without the server, if the database allows it. */
const lockDirectly = async (
  store: PickStore,
  ...[name, user, match, choice, now]: Parameters<Lock>
): Promise<LockOutcome> => {
  const patch = buildPrediction(user, match, choice, now);
  const { choice: _, confirmed, ...others } = patch;
  const write = (fields: PredictionRecord): Promise<void> =>
    // If the rules refuse it, the person is told at the card, and nowhere else.
    store.patchPrediction(name, String(match.id), fields, QUIET_WRITE);
  await write(others);
  // Rules that leave locking to the server still let people choose: a refused lock must not change the choice.
  await write({ choice, confirmed });
  return { ok: true, patch, by: 'direct' };
};

/** Locks a pick in the best way that the store offers. Fails if neither server nor database can be reached. */
export const lockPick = async (
  store: PickStore,
  ...[name, user, match, choice, now = pageNow(), seen, isMeant]: Parameters<Lock>
): Promise<LockOutcome> => {
  // A screen only notices at its next tick that the match has kicked off.
  if (!canPredict(match, user?.predictions?.[match.id], now)) {
    return { ok: false, error: PICKS_CLOSED };
  }
  return store.lockPrediction
    ? store.lockPrediction(name, user, match, choice, now, seen, isMeant)
    : lockDirectly(store, name, user, match, choice, now);
};

export const LOCK_TIMEOUT_MS = 9000;

interface PickToLock {
  matchId: number | string;
  leagueId: number;
  choice: Choice;
  /** As for a `Lock`. */
  seen?: readonly Choice[];
}

/** The server's answer for one pick. */
export interface LockResult {
  ok?: boolean;
  /** The record that the server has stored; after a refusal, the open pick that stands in the way. */
  patch?: PredictionRecord;
  already?: boolean;
  /** The refusal is final. */
  final?: boolean;
  error?: string;
}

export interface LockReply {
  ok: true;
  results: LockResult[];
}

/** Null if the server gave no decision. */
export type ServerLock = (picks: readonly PickToLock[]) => Promise<LockReply | null>;

interface ClientOptions {
  getToken?(): Promise<string | null>;
  request?: Request;
  timeoutMs?: number;
}

export const idTokenForLock = idTokenOnDemand;

const isReply = (body: unknown): body is LockReply =>
  isRecord(body) && body.ok === true && Array.isArray(body.results);

/** Locks picks through the app's server. Never rejects. */
export const createLockClient =
  ({
    getToken = idTokenForLock,
    request,
    timeoutMs = LOCK_TIMEOUT_MS,
  }: ClientOptions = {}): ServerLock =>
  async picks => {
    const { body } = await askServer('/api/lock', {
      body: { picks },
      getToken,
      request,
      timeoutMs,
    });
    return isReply(body) ? body : null;
  };

interface Stores extends Pick<PickStore, 'patchPrediction'> {
  serverLock?: ServerLock;
  /** The path of a pick. Throws for a name or an id that could lead elsewhere. */
  pathOf(name: string, matchId: Match['id']): string;
  read(path: string): Promise<unknown>;
}

/** How a repository locks a pick. */
export const createLock = ({ serverLock, pathOf, read, patchPrediction }: Stores): Lock => {
  const askForLock = async (name: string, pick: PickToLock): Promise<LockOutcome | null> => {
    const reply = await serverLock?.([pick]).catch(() => null);
    const { ok, patch, already, final, error } = reply?.results[0] ?? {};
    if (ok && patch) {
      announceUserPatch(name, { [`predictions/${pick.matchId}`]: patch });
      return { ok, patch, already: Boolean(already), by: 'server' };
    }
    if (!final) return null;
    const refusal = {
      ok: false,
      error: error || 'Could not lock this pick.',
      by: 'server',
    } as const;
    return patch ? { ...refusal, patch } : refusal;
  };

  return async (name, user, match, choice, now, seen, isMeant) => {
    const path = pathOf(name, match.id);
    const pick = { matchId: match.id, leagueId: match.leagueId, choice, seen };
    await unlessCut();
    // Once it is on its way, only its time limit makes sure that it won't arrive.
    const answer = await askForLock(name, pick);
    if (answer) return answer;

    // If it were left with the database's client, it would be sent later, whatever the person does in between.
    await unlessLost(withDeadline(whenConnected(), SAVE_TIMEOUT_MS, NO_ANSWER));
    const stored = await unlessLost(read(path));
    const patch = isRecord(stored) ? (stored as PredictionRecord) : {};
    // Only the answer got lost.
    if (patch.confirmed) return { ok: true, patch, already: true, by: 'server' };
    if (isMeant?.() === false || (seen && isChosenAnew(patch, choice, seen))) {
      return { ok: false, error: CHOSEN_ANEW, patch };
    }
    try {
      return await lockDirectly({ patchPrediction }, name, user, match, choice, now);
    } catch (error) {
      // A refusal shows that the line is there again, so the server is asked once more.
      const decided = isPermissionDenied(error) && (await askForLock(name, pick));
      if (decided) return decided;
      throw error;
    }
  };
};

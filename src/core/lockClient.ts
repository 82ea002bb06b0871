import { isRecord } from '../domain/base/isRecord';
import type { Choice } from '../domain/match/match';
import type { PredictionRecord } from '../domain/people/user';
import { askServer, type Request } from './line/server';
import { idTokenOnDemand } from './session/idToken';

export const LOCK_TIMEOUT_MS = 9000;

export interface PickToLock {
  matchId: number | string;
  leagueId: number;
  choice: Choice;
}

/** The server's answer for one pick. */
export interface LockResult {
  ok?: boolean;
  /** The record that the server has stored. */
  patch?: PredictionRecord;
  already?: boolean;
  /** The refusal stands. */
  final?: boolean;
  error?: string;
}

export interface LockReply {
  ok: true;
  results: LockResult[];
}

/** Null when the server gave no decision. */
export type ServerLock = (picks: readonly PickToLock[]) => Promise<LockReply | null>;

interface Options {
  getToken?(): Promise<string | null>;
  request?: Request;
  timeoutMs?: number;
}

export const idTokenForLock = idTokenOnDemand;

const isReply = (body: unknown): body is LockReply =>
  isRecord(body) && body.ok === true && Array.isArray(body.results);

/** Locks picks through the app's server. Never rejects. */
export const createLockClient =
  ({ getToken = idTokenForLock, request, timeoutMs = LOCK_TIMEOUT_MS }: Options = {}): ServerLock =>
  async picks => {
    const { body } = await askServer('/api/lock', {
      body: { picks },
      getToken,
      request,
      timeoutMs,
    });
    return isReply(body) ? body : null;
  };

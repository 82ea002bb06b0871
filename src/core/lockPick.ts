import type { Choice, Match } from '../domain/match/match';
import type { PredictionRecord, UserRecord } from '../domain/people/user';
import { buildPrediction } from '../domain/picks/buildPrediction';
import { QUIET_WRITE, type WriteOptions } from './database/quietWrite';

export type LockOutcome =
  | {
      ok: true;
      /** The record now in force. */
      patch: PredictionRecord;
      /** The server had locked this pick before. */
      already?: boolean;
      by: 'server' | 'direct';
    }
  | { ok: false; error: string; by: 'server' };

type Lock = (
  name: string,
  user: UserRecord | null | undefined,
  match: Match,
  choice: Choice,
  now?: number,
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

/** Writes the lock without the server, where the database lets people do so. */
export const lockDirectly = async (
  store: PickStore,
  name: string,
  user: UserRecord | null | undefined,
  match: Match,
  choice: Choice,
  now?: number,
): Promise<LockOutcome> => {
  const patch = buildPrediction(user, match, choice, now);
  // Where the rules refuse it, the person hears so at the card and nowhere else.
  await store.patchPrediction(name, String(match.id), patch, QUIET_WRITE);
  return { ok: true, patch, by: 'direct' };
};

/** Locks a pick on the best road that the store has. */
export const lockPick = (store: PickStore, ...pick: Parameters<Lock>): Promise<LockOutcome> =>
  store.lockPrediction ? store.lockPrediction(...pick) : lockDirectly(store, ...pick);

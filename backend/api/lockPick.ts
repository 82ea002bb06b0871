import { DISK_IS_FULL, isFullDisk } from '../../src/domain/base/fullDisk';
import { isRecord } from '../../src/domain/base/isRecord';
import type { Choice } from '../../src/domain/match/match';
import { matchTime, PICKS_CLOSED } from '../../src/domain/match/matchStates';
import { SUSPENDED } from '../../src/domain/people/owner';
import type { UserRecord } from '../../src/domain/people/user';
import { buildPrediction } from '../../src/domain/picks/buildPrediction';
import { CHOSEN_ANEW, isChosenAnew } from '../../src/domain/picks/chosenAnew';
import { isBanned } from '../database/caller';
import type { Database } from '../database/database';

export type LockResult =
  | { ok: true; patch: object; already: boolean }
  /** `patch` is the open pick that stands in the way. */
  | { ok: false; final: true; error: string; patch?: object };

const UNKNOWN = 'Could not lock this pick.';
const CHOICES: readonly unknown[] = ['W', 'D', 'L'];
const NEVER_PLAYED: readonly string[] = ['CANCELLED', 'POSTPONED', 'SUSPENDED', 'AWARDED'];

const refuse = (error: string): LockResult => ({ ok: false, final: true, error });

/**
 * Locks one pick for good. The time is that of the request's arrival: whoever came before kick-off is in,
 * even when the match has begun while the request waited for its turn.
 */
export const lockPick = async (
  database: Database,
  name: string,
  pick: unknown,
  arrivedAt: number,
): Promise<LockResult> => {
  if (isBanned(database, name)) return refuse(SUSPENDED);
  // A lock says which choices were known when it was pressed.
  const { matchId, leagueId, choice, seen } = isRecord(pick) ? pick : {};
  const match = database.match(String(matchId));
  const isKnown = match && String(match.leagueId) === String(leagueId);
  if (!isKnown || !CHOICES.includes(choice)) return refuse(UNKNOWN);

  const isOpen = arrivedAt < matchTime(match) && !NEVER_PLAYED.includes(match.status);
  const user = { myTeams: database.read(`app_data/users/${name}/myTeams`) } as UserRecord;
  const isMeant = (before: unknown): boolean =>
    seen === undefined || !isChosenAnew(before, choice as Choice, seen);
  const stored = await database
    .transact(`app_data/users/${name}/predictions/${match.id}`, before => {
      if ((isRecord(before) && before.confirmed === true) || !isOpen) return undefined;
      if (!isMeant(before)) return undefined;
      const record = buildPrediction(user, match, choice as Choice, arrivedAt);
      return { ...record, lockedAt: arrivedAt };
    })
    .catch(error => {
      if (!isFullDisk(error)) throw error;
    });
  if (!stored) return refuse(DISK_IS_FULL);
  const { committed, value } = stored;
  if (isRecord(value) && value.confirmed === true) {
    return { ok: true, patch: value, already: !committed };
  }
  return isOpen ? { ...refuse(CHOSEN_ANEW), patch: value as object } : refuse(PICKS_CLOSED);
};

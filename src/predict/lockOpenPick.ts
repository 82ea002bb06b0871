import { type LockOutcome, lockPick } from '../core/lockPick';
import { pageNow } from '../core/page/pageClock';
import type { Choice, Match } from '../domain/match/match';
import { canPredict } from '../domain/match/matchStates';
import type { UserRecord } from '../domain/people/user';

export const PICKS_CLOSED = 'Predictions for this match are closed.';

type Outcome = LockOutcome | { ok: false; error: string };

/** Locks a pick, unless its match has kicked off meanwhile: a screen notices that only at its next tick. */
export const lockOpenPick = async (
  store: Parameters<typeof lockPick>[0],
  name: string,
  user: UserRecord,
  match: Match,
  choice: Choice,
  now = pageNow(),
): Promise<Outcome> => {
  if (!canPredict(match, user.predictions?.[match.id], now)) {
    return { ok: false, error: PICKS_CLOSED };
  }
  return lockPick(store, name, user, match, choice, now);
};

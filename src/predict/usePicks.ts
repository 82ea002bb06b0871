import { useEffect, useMemo, useRef, useState } from 'preact/hooks';
import { lockPick } from '../core/lockPick';
import { pageNow } from '../core/pageClock';
import type { Services } from '../core/services';
import { buildPrediction } from '../domain/buildPrediction';
import { isPermissionDenied } from '../domain/isPermissionDenied';
import type { Match } from '../domain/match';
import { canPredict } from '../domain/matchStates';
import type { SettlePatch } from '../domain/points';
import type { Choice, PredictionRecord, UserRecord } from '../domain/user';
import { PICKS_CLOSED } from './lockOpenPick';
import { type PickNews, pruneNews, withNews } from './pickNews';

/** What a screen says when the database can't be reached. */
interface Texts {
  notSaved: string;
  notLocked: string;
}

export interface Picks {
  /** The account with all picks as they stand now, those on their way included. */
  player: UserRecord;
  /** Why the last pick or lock failed. */
  error: string;
  pick(match: Match, choice: Choice): void;
  /** False when the match has kicked off meanwhile: a screen notices that only at its next tick. */
  lock(match: Match, choice: Choice): boolean;
  /** Shows results that the server has not stored yet. */
  settle(results: Readonly<Record<string, SettlePatch>>): void;
}

/** Picks and locks: shown at once, taken back when they are refused. The functions stay the same ones. */
export const usePicks = (
  repo: Services['repo'],
  name: string,
  user: UserRecord,
  texts: Texts,
): Picks => {
  const stored = user.predictions;
  const [news, setNews] = useState<PickNews>({});
  const [error, setError] = useState('');
  useEffect(() => setNews(held => pruneNews(held, stored)), [stored]);
  const player = useMemo(
    () => ({ ...user, predictions: withNews(stored, news) }),
    [user, stored, news],
  );
  const latest = useRef({ player, stored, name, repo, texts });
  latest.current = { player, stored, name, repo, texts };

  const actions = useMemo(() => {
    /** The last thing that was done with each match: a failure of an earlier one is of no interest. */
    const last = new Map<Match['id'], PredictionRecord>();

    const show = (id: Match['id'], fields: PredictionRecord): void => {
      last.set(id, fields);
      setNews(held => pruneNews({ ...held, [id]: fields }, latest.current.stored));
    };

    const savePick = async ({ id }: Match, fields: PredictionRecord): Promise<void> => {
      const { repo, name, texts } = latest.current;
      try {
        await repo.patchPrediction(name, id, fields);
      } catch (failure) {
        if (last.get(id) !== fields) return;
        setNews(({ [id]: _, ...others }) => others);
        // The server's clock decides: it refuses a choice only once the match has begun.
        setError(isPermissionDenied(failure) ? PICKS_CLOSED : texts.notSaved);
      }
    };

    const sendLock = async (match: Match, choice: Choice): Promise<void> => {
      const { repo, name, player, texts } = latest.current;
      const reopen = (reason: string): void => {
        show(match.id, { choice, leagueId: match.leagueId });
        setError(reason);
      };
      show(match.id, buildPrediction(player, match, choice));
      try {
        const outcome = await lockPick(repo, name, player, match, choice);
        if (outcome.ok) show(match.id, outcome.patch);
        else reopen(outcome.error || PICKS_CLOSED);
      } catch {
        reopen(texts.notLocked);
      }
    };

    return {
      pick: (match: Match, choice: Choice): void => {
        const fields = { choice, leagueId: match.leagueId };
        setError('');
        show(match.id, fields);
        void savePick(match, fields);
      },
      lock: (match: Match, choice: Choice): boolean => {
        const isOpen = canPredict(match, latest.current.player.predictions?.[match.id], pageNow());
        setError(isOpen ? '' : PICKS_CLOSED);
        if (isOpen) void sendLock(match, choice);
        return isOpen;
      },
      settle: (results: Readonly<Record<string, SettlePatch>>): void =>
        setNews(held => withNews(held, results)),
    };
  }, []);

  return { player, error, ...actions };
};

import { useEffect, useLayoutEffect, useMemo, useRef, useState } from 'preact/hooks';
import { QUIET_WRITE } from '../core/database/quietWrite';
import { onReconnect, useReconnect } from '../core/line/line';
import { isUnanswered } from '../core/line/noAnswer';
import type { Services } from '../core/services';
import { lockPick } from '../core/stores/lockPick';
import { unlessFull } from '../domain/base/fullDisk';
import { isPermissionDenied } from '../domain/base/isPermissionDenied';
import type { Choice, Match } from '../domain/match/match';
import { PICKS_CLOSED } from '../domain/match/matchStates';
import type { PredictionRecord, UserRecord } from '../domain/people/user';
import type { SettlePatch } from '../domain/picks/points';
import { isLastAct, isLastChoice, noteAct } from './lastActs';
import { type PickNews, pruneNews, withNews } from './pickNews';
import { noteArrival, noteChoice, seenChoices } from './seenChoices';
import { whyRefused } from './whyRefused';

/** What a screen says when the database can't be reached. */
interface Texts {
  notSaved: string;
  notLocked: string;
}

export interface Picks {
  /** The account with all picks as they are now, including those on their way. */
  player: UserRecord;
  /** Why the last pick or lock failed. */
  error: string;
  pick(match: Match, choice: Choice): void;
  /** Answers whether the pick is locked, once that is known. Until then it shows as being sent. */
  lock(match: Match, choice: Choice): Promise<boolean>;
  /** Shows results that the server has not stored yet. */
  settle(results: Readonly<Record<string, SettlePatch>>): void;
}

/**
 * A pick shows at once and is taken back when it is refused; a lock shows when it is stored. The functions stay the
 * same from one drawing to the next.
 */
export const usePicks = (
  repo: Services['repo'],
  name: string,
  user: UserRecord,
  texts: Texts,
): Picks => {
  const stored = user.predictions;
  const [news, setNews] = useState<PickNews>({});
  const [error, setError] = useState('');
  const player = useMemo(
    () => ({ ...user, predictions: withNews(stored, news) }),
    [user, stored, news],
  );
  const latest = useRef({ player, stored, name, repo, texts });
  latest.current = { player, stored, name, repo, texts };

  const actions = useMemo(() => {
    let underWay = 0;
    /** Locks that failed without a line, by the fields that were shown for them then. */
    const unsent = new Map<PredictionRecord, { match: Match; seen: readonly Choice[] }>();

    const show = (id: Match['id'], fields: PredictionRecord): void => {
      noteAct(latest.current.name, id, fields);
      setNews(held => pruneNews({ ...held, [id]: fields }, latest.current.stored));
    };
    /** What this card has shown since stays. */
    const takeBack = (id: Match['id'], fields: PredictionRecord): void =>
      setNews(held => {
        const { [id]: shown, ...others } = held;
        return shown === fields ? others : held;
      });

    const savePick = async (match: Match, fields: PredictionRecord): Promise<void> => {
      const { repo, name, texts } = latest.current;
      const { id } = match;
      try {
        // The reason is given beside the cards; a banner for the whole page would only repeat it.
        await repo.patchPrediction(name, id, fields, QUIET_WRITE);
        noteArrival(name, id, fields);
      } catch (failure) {
        // The server's clock decides: it refuses a choice only once the match has begun.
        const reason = isPermissionDenied(failure)
          ? await whyRefused({ repo, name, match }, PICKS_CLOSED)
          : unlessFull(failure, texts.notSaved);
        takeBack(id, fields);
        if (isLastAct(name, id, fields)) setError(reason);
      }
    };

    const send = async (
      match: Match,
      choice: Choice,
      seen: readonly Choice[],
    ): Promise<boolean> => {
      const { repo, name, player, texts } = latest.current;
      const open: PredictionRecord = { choice, leagueId: match.leagueId };
      const sending: PredictionRecord = { ...open, isSending: true };
      const giveUp = (reason: string, shown = open): false => {
        // Something else may have been chosen since, on another page or in "Don't miss out".
        if (isLastAct(name, match.id, sending)) show(match.id, shown);
        else takeBack(match.id, sending);
        setError(reason);
        return false;
      };
      setError('');
      show(match.id, sending);
      underWay += 1;
      try {
        const isMeant = (): boolean => isLastChoice(name, match.id, choice);
        const outcome = await lockPick(repo, name, player, match, choice, undefined, seen, isMeant);
        if (!outcome.ok) return giveUp(outcome.error || PICKS_CLOSED, outcome.patch);
        show(match.id, outcome.patch);
        return true;
      } catch (failure) {
        const failed: PredictionRecord = { ...open, lockFailed: true };
        if (isUnanswered(failure)) unsent.set(failed, { match, seen });
        return giveUp(
          isPermissionDenied(failure)
            ? await whyRefused({ repo, name, match }, texts.notLocked)
            : texts.notLocked,
          failed,
        );
      } finally {
        underWay -= 1;
      }
    };

    /** The line is back: nobody has to press twice, but people who have changed the pick since are asked again. */
    const goOn = (): void => {
      for (const [failed, { match, seen }] of unsent) {
        const isMeant = isLastAct(latest.current.name, match.id, failed);
        if (isMeant) void send(match, failed.choice!, seen);
        else takeBack(match.id, failed);
      }
      unsent.clear();
    };

    /** What is stored is no news. And a lock that is stored has not failed, even if its answer never came. */
    const catchUp = (): void => {
      const { stored } = latest.current;
      for (const [failed, { match }] of unsent) {
        if (!stored?.[match.id]?.confirmed) continue;
        unsent.delete(failed);
        setError('');
      }
      setNews(held => pruneNews(held, stored));
    };

    return {
      catchUp,
      pick: (match: Match, choice: Choice): void => {
        const { name, stored } = latest.current;
        const fields = { choice, leagueId: match.leagueId };
        setError('');
        noteChoice(name, match.id, stored?.[match.id], fields);
        show(match.id, fields);
        void savePick(match, fields);
      },
      lock: (match: Match, choice: Choice): Promise<boolean> => {
        const { name, stored } = latest.current;
        return send(match, choice, seenChoices(name, match.id, stored?.[match.id]));
      },
      goOn,
      /** The pick is locked all the same when somebody presses "Lock" and goes on to another page. */
      leave: (): void => {
        const isDone = (): boolean => !underWay && !unsent.size;
        if (isDone()) return;
        const stop = onReconnect(() => {
          goOn();
          if (isDone()) stop();
        });
      },
      settle: (results: Readonly<Record<string, SettlePatch>>): void =>
        setNews(held => withNews(held, results)),
    };
  }, []);

  const { goOn, leave, catchUp, ...offered } = actions;
  useReconnect(goOn);
  useLayoutEffect(catchUp, [stored, error]);
  useEffect(() => leave, []);
  return { player, error, ...offered };
};

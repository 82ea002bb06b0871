import { useEffect, useRef, useState } from 'preact/hooks';
import type { Services } from '../../core/services';
import type { Match } from '../../domain/match';
import { offeredMatches, quickPickMatches, snoozeMatches } from '../../domain/quickPredict';
import type { Choice, UserRecord } from '../../domain/user';
import { lockOpenPick, PICKS_CLOSED } from '../lockOpenPick';
import { useClock } from '../useClock';
import { loadQuickSnoozes, saveQuickSnoozes } from './quickSnoozeStore';

const NO_CONNECTION = 'Could not lock. Check your connection.';

export interface QuickPredictProps {
  matchesRepo: Pick<Services['matches'], 'subscribeLive'>;
  repo: Services['repo'];
  user: UserRecord;
  /** Nobody is signed in without it. */
  name?: string;
}

type Choices = Readonly<Record<string, Choice | undefined>>;

/** The matches that are about to start without a locked pick, and the way to lock them at once. */
export const useQuickPredict = ({ matchesRepo, repo, user, name }: QuickPredictProps) => {
  const [live, setLive] = useState<readonly Match[]>([]);
  const now = useClock();
  const [snoozes, setSnoozes] = useState(loadQuickSnoozes);
  const [choices, setChoices] = useState<Choices>({});
  const [isBusy, setBusy] = useState(false);
  const [error, setError] = useState('');
  // Each lock changes the record that the next one stands on.
  const latestUser = useRef(user);
  latestUser.current = user;

  useEffect(() => (name ? matchesRepo.subscribeLive(setLive) : undefined), [matchesRepo, name]);

  const matches = name ? offeredMatches(quickPickMatches(user, live, now), snoozes, now) : [];
  const chosen = matches.flatMap(match => {
    const choice = choices[match.id];
    return choice ? [{ match, choice }] : [];
  });

  const lockAll = async (signedIn: string): Promise<string> => {
    const refusals: string[] = [];
    for (const { match, choice } of chosen) {
      const outcome = await lockOpenPick(repo, signedIn, latestUser.current, match, choice);
      if (!outcome.ok) refusals.push(outcome.error || PICKS_CLOSED);
    }
    return refusals[0] ?? '';
  };

  return {
    /** There is something to pick, or to say about the last try. */
    isDue: matches.length > 0 || error !== '',
    matches,
    choices,
    chosen: chosen.length,
    now,
    isBusy,
    error,
    clearError: (): void => setError(''),
    /** Choosing the same again takes it back. */
    choose: (match: Match, choice: Choice): void =>
      setChoices(held => ({ ...held, [match.id]: held[match.id] === choice ? undefined : choice })),
    putOff: (): void => {
      const next = snoozeMatches(loadQuickSnoozes(), matches);
      saveQuickSnoozes(next);
      setSnoozes(next);
      setChoices({});
      setError('');
    },
    lock: async (): Promise<void> => {
      if (!name) return;
      setBusy(true);
      setError('');
      try {
        setError(await lockAll(name));
        setChoices({});
      } catch {
        setError(NO_CONNECTION);
      }
      setBusy(false);
    },
  };
};

export type QuickPredictState = ReturnType<typeof useQuickPredict>;

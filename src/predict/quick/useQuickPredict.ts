import { useEffect, useMemo, useRef, useState } from 'preact/hooks';
import { useReconnect } from '../../core/line/line';
import { useIsAboutToSave } from '../../core/page/fillsScreen';
import { useClock } from '../../core/page/useNow';
import type { Services } from '../../core/services';
import { lockPick } from '../../core/stores/lockPick';
import { useHashRoute } from '../../core/ui/useHashRoute';
import { useStill } from '../../core/ui/useStill';
import { isPermissionDenied } from '../../domain/base/isPermissionDenied';
import type { Choice, Match } from '../../domain/match/match';
import { isLive, PICKS_CLOSED } from '../../domain/match/matchStates';
import type { PredictionRecord, UserRecord } from '../../domain/people/user';
import { offeredMatches, quickPickMatches, snoozeMatches } from '../../domain/picks/quickPredict';
import { isLastAct, isLastChoice, noteAct } from '../lastActs';
import { seenChoices } from '../seenChoices';
import { whyRefused } from '../whyRefused';
import { loadQuickSnoozes, saveQuickSnoozes } from './quickSnoozeStore';

/** How long a row says that it is locked. */
const SAID_MS = 1000;
/** After the last touch. */
const REST_MS = 4000;
const NO_CONNECTION = 'Could not lock. Check your connection.';
const REFUSED = 'Could not lock this pick.';

export interface QuickPredictProps {
  matchesRepo: Pick<Services['matches'], 'subscribeLive'>;
  repo: Services['repo'];
  user: UserRecord;
  /** Missing when nobody is signed in. */
  name?: string;
}

type Choices = Readonly<Record<string, Choice | undefined>>;

const openChoice = (pick: PredictionRecord | undefined): Choice | undefined =>
  pick?.confirmed ? undefined : pick?.choice;

interface Tap {
  match: Match;
  /** Undefined when the choice was taken back. */
  choice: Choice | undefined;
  /** For the lock. Whatever was chosen on another device since the tap isn't shown here. */
  seen: readonly Choice[];
}

type PressedPick = Tap & { choice: Choice };

/** The rows as they were when their picks were sent, and which of them are locked. */
interface Sent {
  matches: readonly Match[];
  locked: readonly Match['id'][];
}

/**
 * The strip unfolds by itself only on the home page, and neither over a live score nor for people without any pick
 * yet; elsewhere it is one line until it is tapped.
 */
const useFold = ({ predictions }: UserRecord, isMatchOn: boolean) => {
  const [route] = useHashRoute();
  const [tapped, setTapped] = useState({ on: '', isFolded: true });
  const isAboutToSave = useIsAboutToSave();
  const forget = (): void => setTapped(last => (last.isFolded ? last : { on: '', isFolded: true }));
  // Somebody who comes back to a page hours later came for the page.
  useEffect(forget, [route]);
  // Somebody who picks on a card needs its lock button.
  useEffect(() => {
    if (isAboutToSave) forget();
  }, [isAboutToSave]);
  // People without any pick yet look around first.
  const isNewcomer = !Object.keys(predictions ?? {}).length;
  const isQuiet = route !== 'home' || isNewcomer || isMatchOn || isAboutToSave;
  const isFolded = tapped.on === route ? tapped.isFolded : isQuiet;
  return { isFolded, fold: (): void => setTapped({ on: route, isFolded: !isFolded }) };
};

/** The matches that are about to start without a locked pick, and the way to lock them at once. */
export const useQuickPredict = ({ matchesRepo, repo, user, name }: QuickPredictProps) => {
  const [live, setLive] = useState<readonly Match[]>([]);
  const now = useClock();
  const [snoozes, setSnoozes] = useState(loadQuickSnoozes);
  const [taps, setTaps] = useState<readonly Tap[]>([]);
  const [isBusy, setBusy] = useState(false);
  const [error, setError] = useState('');
  const [sent, setSent] = useState<Sent>();
  // When a match is on, people have come for its score.
  const isMatchOn = live.some(match => isLive(match, now));
  const folding = useFold(user, isMatchOn);
  /** The picks of the last try that aren't locked. */
  const unsent = useRef<readonly PressedPick[]>([]);

  useEffect(() => (name ? matchesRepo.subscribeLive(setLive) : undefined), [matchesRepo, name]);

  const offered = name ? offeredMatches(quickPickMatches(user, live, now), snoozes, now) : [];
  const newest = useMemo(() => offered, [offered.map(({ id }) => id).join()]);
  // When a match kicks off and another takes its place, no row moves while somebody is picking.
  const still = useStill(newest, {
    restMs: REST_MS,
    choice: [!newest.length, !sent, folding.isFolded, ...Object.keys(snoozes)].join(),
  });
  const matches = sent?.matches ?? still;
  const stored = matches.map(({ id }) => [id, openChoice(user.predictions?.[id])]);
  /** What was tapped here, unless something else was done with that pick since, here or on a card. */
  const tapped = taps.filter(tap => isLastAct(name!, tap.match.id, tap));
  // What was chosen elsewhere and not locked is shown as pressed here.
  const choices: Choices = Object.fromEntries([
    ...stored,
    ...tapped.map(({ match, choice }) => [match.id, choice]),
  ]);
  const seenOf = ({ id }: Match): Choice[] => seenChoices(name!, id, user.predictions?.[id]);
  const chosen = matches.flatMap((match): PressedPick[] => {
    const choice = choices[match.id];
    const { seen = seenOf(match) } = tapped.find(tap => tap.match.id === match.id) ?? {};
    return choice ? [{ match, choice, seen }] : [];
  });

  const tap = (picks: readonly Tap[]): void => {
    for (const pick of picks) noteAct(name!, pick.match.id, pick);
    setTaps([...tapped, ...picks]);
  };

  /** They all go out at once: people may sign out, or put the phone away, before the first one is answered. */
  const lockAll = async (signedIn: string, picks: readonly PressedPick[]): Promise<string> => {
    const locks = picks.map(async ({ match, choice, seen }): Promise<string> => {
      const isMeant = (): boolean => isLastChoice(signedIn, match.id, choice);
      const lock = lockPick(repo, signedIn, user, match, choice, undefined, seen, isMeant);
      const outcome = await lock.catch(async failure => {
        const isRefused = isPermissionDenied(failure);
        throw new Error(
          isRefused ? await whyRefused({ repo, name: signedIn, match }, REFUSED) : NO_CONNECTION,
        );
      });
      if (!outcome.ok) return outcome.error || PICKS_CLOSED;
      unsent.current = unsent.current.filter(pick => pick.match !== match);
      setSent(held => held && { ...held, locked: [...held.locked, match.id] });
      return '';
    });
    await Promise.allSettled(locks);
    return (await Promise.all(locks)).find(Boolean) ?? '';
  };

  const lock = async (picks: readonly PressedPick[]): Promise<void> => {
    if (!name) return;
    setBusy(true);
    setError('');
    setSent({ matches, locked: [] });
    unsent.current = picks;
    tap(picks);
    try {
      setError(await lockAll(name, picks));
      setTaps(held => held.filter(tap => !picks.some(pick => pick === tap)));
    } catch (failure) {
      setError((failure as Error).message);
    }
    setBusy(false);
    setTimeout(() => setSent(undefined), SAID_MS);
  };
  // Nobody has to press twice, but only what was pressed goes out: a pick that has changed since is asked about again.
  useReconnect(() => {
    if (error !== NO_CONNECTION) return;
    const meant = unsent.current.filter(
      // Asked now: a card's choice that waits for the line as well hasn't redrawn the strip.
      pick =>
        isLastAct(name!, pick.match.id, pick) && matches.some(({ id }) => id === pick.match.id),
    );
    if (meant.length) void lock(meant);
    // When nothing is offered any more, it was too late, and the message about it stays.
    else if (matches.length) setError('');
  });

  return {
    /** Whether there is something to pick, or to say about the last try. */
    isDue: matches.length > 0 || error !== '',
    matches,
    locked: sent?.locked ?? [],
    ...folding,
    choices,
    /** Changes with every choice that was made elsewhere. */
    stored: stored.join(),
    /** Whether the match's pick was made on a card, and not here. */
    isFromElsewhere: ({ id }: Match): boolean =>
      Boolean(choices[id]) && !tapped.some(({ match }) => match.id === id),
    chosen: chosen.length,
    now,
    isBusy,
    error,
    clearError: (): void => setError(''),
    /** Choosing the same again takes it back. */
    choose: (match: Match, choice: Choice): void =>
      tap([
        { match, choice: choices[match.id] === choice ? undefined : choice, seen: seenOf(match) },
      ]),
    putOff: (): void => {
      const next = snoozeMatches(loadQuickSnoozes(), matches);
      saveQuickSnoozes(next);
      setSnoozes(next);
      setTaps([]);
      setError('');
    },
    lock: (): Promise<void> => lock(chosen),
  };
};

export type QuickPredictState = ReturnType<typeof useQuickPredict>;

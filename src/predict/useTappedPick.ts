import { useEffect, useMemo, useRef, useState } from 'preact/hooks';
import { afterPaint } from '../core/afterPaint';
import type { Match } from '../domain/match';
import type { Choice, PredictionRecord } from '../domain/user';
import type { Picks } from './usePicks';

/**
 * The pick that a card shows. A tap changes this one card first; the page, the lists and the database hear of
 * it once it is painted.
 */
export const useTappedPick = (
  match: Match,
  known: PredictionRecord | undefined,
  picks: Pick<Picks, 'pick' | 'lock'>,
) => {
  const [tapped, setTapped] = useState<Choice>();
  const latest = useRef({ match, picks });
  latest.current = { match, picks };

  const actions = useMemo(() => {
    let untold: Choice | undefined;
    const tell = (): void => {
      if (!untold) return;
      const { match, picks } = latest.current;
      picks.pick(match, untold);
      untold = undefined;
      setTapped(undefined);
    };
    return {
      tell,
      onPick: (choice: Choice): void => {
        if (!untold) afterPaint(tell);
        untold = choice;
        setTapped(choice);
      },
      onLock: (choice: Choice): Promise<boolean> => {
        tell();
        return latest.current.picks.lock(latest.current.match, choice);
      },
    };
  }, []);
  // Nothing that was tapped is lost with the card.
  useEffect(() => actions.tell, []);

  const made = useMemo(
    () => (tapped ? { ...known, choice: tapped, leagueId: match.leagueId } : known),
    [known, tapped, match],
  );
  return { made, onPick: actions.onPick, onLock: actions.onLock };
};

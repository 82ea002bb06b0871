import { useEffect, useMemo, useRef, useState } from 'preact/hooks';
import type { FixturesState } from '../../clubs/useMyFixtures';
import { glide } from '../../core/page/glide';
import { noteChange } from '../../core/ui/strayTap';
import { untouchedMs } from '../../core/ui/touches';
import type { Match } from '../../domain/match/match';

/** How long the list takes to settle. */
const FIND_MS = 400;
const SMOOTH_MS = 120;
const MARK_MS = 3500;
const MARK = 'from-alert';

const askedMatch = (): string | null => {
  const [, query] = location.hash.split('?', 2);
  return new URLSearchParams(query).get('m');
};

const cardOf = (matchId: string): HTMLElement | null => document.getElementById(`match-${matchId}`);

/** The card is only there once its place is near the screen, and may be higher than the place was. */
const pointOut = (matchId: string, mayScroll: boolean): void => {
  const card = cardOf(matchId);
  if (mayScroll) {
    noteChange();
    card?.scrollIntoView({ block: 'center', behavior: glide() });
  }
  card?.classList.add(MARK);
  setTimeout(() => card?.classList.remove(MARK), MARK_MS);
};

/**
 * Alerts open the page with `?m=<match id>`: it goes to that match and points it out, once. Answers how to do the
 * same with any match.
 */
export const useAlertLink = ({
  status,
  matches,
}: FixturesState): ((matchId: Match['id']) => void) => {
  const [asked, setAsked] = useState(askedMatch);
  useEffect(() => {
    const follow = (): void => setAsked(askedMatch());
    window.addEventListener('hashchange', follow);
    return () => window.removeEventListener('hashchange', follow);
  }, []);

  // Keys aren't touches, as lists go on while somebody types.
  const keyAt = useRef(Number.NEGATIVE_INFINITY);
  useEffect(() => {
    const note = (): void => {
      keyAt.current = performance.now();
    };
    window.addEventListener('keydown', note, true);
    return () => window.removeEventListener('keydown', note, true);
  }, []);

  // Stays the same when the matches change: whoever has begun to do something on the list since then isn't moved.
  const shownAt = useMemo(() => performance.now(), [status, asked]);
  useEffect(() => {
    if (status !== 'ready' || !asked) return;
    const mayScroll = (): boolean =>
      Math.max(keyAt.current, performance.now() - untouchedMs()) < shownAt;
    const search = setTimeout(() => {
      const card = cardOf(asked);
      if (!card) return;
      if (mayScroll()) card.scrollIntoView({ block: 'center' });
      setTimeout(() => pointOut(asked, mayScroll()), SMOOTH_MS);
      // Somebody who comes back later returns to where they were, not to this match again.
      history.replaceState(history.state, '', location.hash.split('?', 1)[0]);
      setAsked(null);
    }, FIND_MS);
    return () => clearTimeout(search);
  }, [status, matches, asked]);

  return matchId => setAsked(String(matchId));
};

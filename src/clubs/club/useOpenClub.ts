import { useEffect, useLayoutEffect, useRef, useState } from 'preact/hooks';
import { closeOver, openOver } from '../../core/ui/useVisitState';
import type { OpenTeam } from './useClubData';

/** A club that was opened over the grid, and how far down the grid was scrolled. */
interface Kept extends OpenTeam {
  gridTop: number;
}

/**
 * The club has an entry of its own in the browser's history, so "Back" closes it, and whoever comes back from a
 * player finds it open.
 */
const keptClub = (): Kept | null =>
  (history.state as { kept?: { club?: Kept } } | null)?.kept?.club ?? null;

const sameClub = (a: Kept | null, b: Kept | null): boolean => a?.id === b?.id;

const routeTeam = (arg: string | undefined): OpenTeam | null => {
  if (!arg) return null;
  return { id: /^\d+$/.test(arg) ? Number(arg) : arg, name: '' };
};

/** Which club is open: the address's, else the one that was chosen on the grid. */
export const useOpenClub = (arg: string | undefined, go: (route: string) => void) => {
  const [chosen, choose] = useState(keptClub);
  useEffect(() => {
    const follow = (): void => {
      // Somebody who leaves for a player sees the club until the player's page is there, and taps no club beneath it.
      if (!location.hash.startsWith('#/clubs')) return;
      const now = keptClub();
      choose(old => (sameClub(old, now) ? old : now));
    };
    window.addEventListener('popstate', follow);
    return () => window.removeEventListener('popstate', follow);
  }, []);

  // A club starts at its top, and the grid stays where it was left. The keyboard's focus goes along.
  const last = useRef(chosen);
  const tile = useRef<Element | null>(null);
  useLayoutEffect(() => {
    if (sameClub(last.current, chosen)) return;
    window.scrollTo(0, chosen ? 0 : last.current!.gridTop);
    last.current = chosen;
    const place = chosen ? document.getElementById('page') : tile.current;
    if (place instanceof HTMLElement) place.focus({ preventScroll: true });
  }, [chosen]);

  const open = ({ id, name, short, crest }: OpenTeam): void => {
    tile.current = document.activeElement;
    const club: Kept = { id, name, short, crest, gridTop: window.scrollY };
    openOver('club', club);
    choose(club);
  };

  return {
    team: routeTeam(arg) ?? chosen,
    /** Whether the grid is beneath. */
    isOverGrid: !arg,
    open,
    close: (): void => {
      if (!closeOver()) go('clubs');
    },
  };
};

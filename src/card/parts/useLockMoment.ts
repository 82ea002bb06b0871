import type { RefObject } from 'preact';
import { useEffect, useState } from 'preact/hooks';
import { loadExtra } from '../../core/loading/loadExtra';
import { type CardStyle, cardColors } from '../../domain/app/cardStyles';
import type { Choice, Match } from '../../domain/match/match';
import { lockFxAllowed, playShatterFx } from '../../effects/lockLoader';

const SEAL_COLOR_MS = 1800;
const DRAW_SEAL = '#ffd54f';
const SCENE_SIDES = { W: 'home', D: 'draw', L: 'away' } as const;

const nextFrame = (): Promise<unknown> => new Promise(requestAnimationFrame);

/** Celebrates a lock, and answers the colour in which the card glows after the scene. */
export const useLockMoment = (
  card: RefObject<HTMLElement | null>,
  match: Match,
  style: CardStyle | null | undefined,
  /** The two clubs' colours. */
  clubs: { home: string; away: string },
) => {
  const [seal, setSeal] = useState<string | null>(null);
  const [isTorn, setTorn] = useState(false);
  useEffect(() => {
    if (!seal) return;
    const timer = setTimeout(() => setSeal(null), SEAL_COLOR_MS);
    return () => clearTimeout(timer);
  }, [seal]);

  const celebrate = async (choice: Choice): Promise<void> => {
    // The person may have gone on while the lock was on its way.
    if (!card.current) return;
    const visuals = lockFxAllowed();
    if (!style?.lock || !visuals) {
      const burst = await loadExtra(() => import('../effects/lockBurst'));
      burst?.playSeal(card.current, { choice, visuals });
      return;
    }
    const colors = cardColors(style, clubs.home, clubs.away);
    // The scene tears a picture of the card, so the card first shows that it is locked.
    setTorn(true);
    await nextFrame();
    await nextFrame();
    const options = { colors, choice: SCENE_SIDES[choice], seed: match.id };
    // The card is hidden behind the scene, and what is hidden loses the focus.
    const focused = card.current?.querySelector<HTMLElement>(':focus');
    const wasShown = await playShatterFx(card.current, options);
    if (card.current) setTorn(false);
    if (document.activeElement === document.body) focused?.focus({ preventScroll: true });
    if (wasShown && card.current) {
      setSeal({ W: colors[0], D: DRAW_SEAL, L: colors[1] }[choice]);
    }
  };
  return { seal, isTorn, celebrate };
};

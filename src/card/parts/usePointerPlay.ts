import type { RefObject } from 'preact';
import { useEffect, useRef } from 'preact/hooks';
import { loadExtra } from '../../core/loading/loadExtra';
import { mediaMatches } from '../../effects/device';
import type { Charge } from './charge';

type Motions = typeof import('./pointerMotions');

/** No card leans towards a finger, so a touch screen's cards need not listen. */
const HAS_POINTER = mediaMatches('(any-hover: hover)');

interface Play {
  tilts: boolean;
  charges: boolean;
}

/** How a card with effects responds to the pointer: it leans towards it, and the electric ones charge. */
export const usePointerPlay = (
  card: RefObject<HTMLElement | null>,
  { tilts: isDressed, charges }: Play,
) => {
  const tilts = isDressed && HAS_POINTER;
  const motions = useRef<Motions | null>(null);
  const charge = useRef<Charge | null>(null);

  // A card that kicks off, is locked or goes away stops at once.
  useEffect(() => () => charge.current?.reset(), [charges]);

  const isHeld = useRef(false);
  const hold = async ({ pointerType }: PointerEvent): Promise<void> => {
    isHeld.current = true;
    motions.current ??= await loadExtra(() => import('./pointerMotions'));
    if (!motions.current || !charges || !card.current || !isHeld.current) return;
    charge.current ??= motions.current.createCharge(card.current);
    charge.current.hold(pointerType);
  };
  const release = (): void => {
    isHeld.current = false;
    charge.current?.release();
  };

  const level = (): void => {
    if (tilts && card.current) motions.current?.levelCard(card.current);
  };

  return {
    /** Takes all of it back. */
    calm(): void {
      charge.current?.reset();
      level();
    },
    handlers: (tilts || charges) && {
      onPointerEnter: hold,
      onPointerDown: hold,
      onPointerUp: release,
      onPointerCancel: release,
      onPointerMove: (event: PointerEvent) =>
        tilts && motions.current?.tiltCard(card.current!, event),
      onPointerLeave: () => {
        release();
        level();
      },
    },
  };
};

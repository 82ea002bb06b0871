import type { PublicRoom, SeatIndex } from './types';

/**
 * What the player is told and offered above their hand:
 * - `offer`: their partner opens the round, and would let them;
 * - `lead`: they open it, and may let their partner;
 * - `autoDraw`, `autoPass`: no tile fits, and the table sees to it;
 * - `draw`, `pass`: no tile fits, and they see to it;
 * - `play`: it is their turn; `wait`: it is somebody else's.
 */
export type ActionRow =
  'offer' | 'lead' | 'autoDraw' | 'autoPass' | 'draw' | 'pass' | 'play' | 'wait';

interface Turn {
  mySeat: SeatIndex;
  /** The player may act now. */
  isMine: boolean;
  /** Whether any of their tiles fits. */
  canPlay: boolean;
}

/** Null between rounds. */
export const actionRow = (
  { round, deadline }: Pick<PublicRoom, 'round' | 'deadline'>,
  { mySeat, isMine, canPlay }: Turn,
): ActionRow | null => {
  if (round?.status !== 'playing') return null;
  const { chooser, chain, n, boneyardCount } = round;
  const isOpening = chooser !== null && !chain.length;
  const isOffered = deadline?.kind === 'bot' && deadline.offer;
  if (isOpening && isOffered && mySeat === (chooser + 2) % n) return 'offer';
  if (!isMine) return 'wait';
  if (isOpening && chooser === mySeat) return 'lead';
  if (canPlay) return 'play';
  const isAuto = deadline?.kind === 'auto';
  if (boneyardCount) return isAuto ? 'autoDraw' : 'draw';
  return isAuto ? 'autoPass' : 'pass';
};

import type { PublicRoom, SeatIndex } from './types';

/** What is asked or told over the table. */
export type Overlay = 'closed' | 'dropVote' | 'roundEnd' | 'gameEnd' | 'gigaVote';

/** Whoever only watches isn't asked about a player who is gone. */
export const overlayOf = (
  { phase, dropVote, round }: Pick<PublicRoom, 'phase' | 'dropVote' | 'round'>,
  mySeat: SeatIndex,
): Overlay | null => {
  if (phase === 'closed') return 'closed';
  if (dropVote && mySeat >= 0 && mySeat !== dropVote.seat) return 'dropVote';
  if (phase === 'roundEnd') return round?.result ? 'roundEnd' : null;
  return phase === 'gameEnd' || phase === 'gigaVote' ? phase : null;
};

/**
 * Tells one end of a round or game from the next, so that each is celebrated and recorded once,
 * whatever lies over it in between.
 */
export const endKey = ({ phase, round, session }: PublicRoom): string | null => {
  if (phase === 'roundEnd') return `round ${round?.round}`;
  if (phase !== 'gameEnd') return null;
  return ['game', session?.matchNo, session?.gameNo, session?.phase].join(' ');
};

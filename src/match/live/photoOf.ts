import type { Lineups } from '../../domain/clubs/lineups';
import type { Side } from '../../domain/match/match';
import { findLineupPlayer } from '../lineupBadges/findLineupPlayer';

export type PhotoOf = (
  item: { who?: string | null; side?: Side | null } | null | undefined,
) => string | undefined;

/** Finds the picture of the player whom an entry names, among those on the same side. */
export const photoFinder =
  (lineups: Lineups | null | undefined): PhotoOf =>
  item =>
    item?.who ? findLineupPlayer(lineups, item.who, item.side)?.img : undefined;

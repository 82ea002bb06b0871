import type { Lineups } from '../../domain/clubs/lineups';
import type { Side } from '../../domain/match/match';
import { findLineupPlayer } from '../lineupBadges/findLineupPlayer';
import { layoutLineup } from '../lineupBadges/layoutLineup';
import { type Spot, sideSpot } from './spots';
import type { ReplayItem, ReplayShot } from './storyboard';

/** Where players are whose position isn't known: how far up the pitch, and how far across. */
const UNKNOWN = {
  card: { depth: 45, lat: 40 },
  scorer: { depth: 72, lat: 50 },
  assist: { depth: 58, lat: 30 },
};

/** A player's place in the formation; somebody from the bench has none. */
export const lineupSpot = (
  lineups: Lineups | null | undefined,
  name: string | null | undefined,
  side: Side,
) => {
  const player = findLineupPlayer(lineups, name, side);
  if (!player) return null;
  const place = layoutLineup(lineups?.[player.side]).find(placed => placed.name === player.name);
  return { player, depth: place?.y ?? null, lat: place?.x ?? null };
};

export type LineupPlace = ReturnType<typeof lineupSpot>;

const placeOr = (place: LineupPlace, unknown: keyof typeof UNKNOWN) => ({
  depth: place?.depth ?? UNKNOWN[unknown].depth,
  lat: place?.lat ?? UNKNOWN[unknown].lat,
});

export const findGoalShot = <S extends ReplayShot>(
  shots: readonly S[] | null | undefined,
  item: ReplayItem | null | undefined,
): S | null => {
  if (!item) return null;
  const side = (item.scoringSide ?? item.side) === 'home' ? 0 : 1;
  const isGoal = (shot: S) => shot.k === 'goal' && shot.s === side;
  return shots?.find(shot => isGoal(shot) && Math.abs(shot.m - item.min) <= 1) ?? null;
};

export const cardSpot = (side: Side, place: LineupPlace): Spot => {
  const { depth, lat } = placeOr(place, 'card');
  return sideSpot(side, depth, lat);
};

/** Where the scorer gets the ball, and where the shot is taken: the real place if it is on record. */
export const shootingSpots = (
  side: Side,
  place: LineupPlace,
  shot: ReplayShot | null,
): { carry: Spot; shoot: Spot } => {
  if (shot) {
    const depth = 100 - shot.x;
    return { carry: sideSpot(side, depth - 7, shot.y), shoot: sideSpot(side, depth, shot.y) };
  }
  const { depth, lat } = placeOr(place, 'scorer');
  const far = Math.max(depth, 70);
  return {
    carry: sideSpot(side, far - 4, lat),
    shoot: sideSpot(side, Math.max(far, 84), 50 + (lat - 50) * 0.3),
  };
};

/** The passer starts in position, then moves up and inside. */
export const passingSpots = (side: Side, place: LineupPlace): { from: Spot; to: Spot } => {
  const { depth, lat } = placeOr(place, 'assist');
  return {
    from: sideSpot(side, Math.max(depth, 52), lat),
    to: sideSpot(side, Math.max(depth, 62), lat + (50 - lat) * 0.4),
  };
};

import { type Player, SIDES, type Side } from '../match/match';
import { squadPhotoMatcher } from './names/squadPhotos';

export interface LineupPlayer {
  name: string;
  /** Shirt number. */
  n?: number | string;
  /** Position code, such as "G" or "CD-L". */
  pos?: string;
  /** Place in the formation, rising row by row from the keeper. */
  fp?: number;
  /** Went off; came on. */
  off?: boolean;
  on?: boolean;
  img?: string;
}

export interface LineupSide {
  formation?: string;
  starters?: LineupPlayer[];
  subs?: LineupPlayer[];
}

export type Lineups = { [side in Side]?: LineupSide | null };

/** Gives each player of the line-ups the picture that the club's squad has of them. */
export const withLineupPhotos = (
  lineups: Lineups | null | undefined,
  squads: { [side in Side]?: Player[] | null },
): Lineups | null | undefined => {
  if (!lineups) return lineups;
  const dressed: Lineups = { ...lineups };
  for (const side of SIDES) {
    const team = lineups[side];
    if (!team) continue;
    const photoOf = squadPhotoMatcher(squads[side] ?? []);
    const withPhoto = (player: LineupPlayer): LineupPlayer => {
      const img = photoOf(player.name);
      return img ? { ...player, img } : player;
    };
    dressed[side] = {
      ...team,
      starters: (team.starters ?? []).map(withPhoto),
      subs: (team.subs ?? []).map(withPhoto),
    };
  }
  return dressed;
};

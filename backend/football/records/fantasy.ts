/*
 * Builds one fantasy record for each squad player of one league's clubs. Counted figures and
 * points come from the tally's sums, looked up by player id, so they follow whatever the tally has
 * counted. Injury news depends on the time passed in and is joined by player, and a picture link
 * goes only to some players.
 */
import type { FplStats } from '../../../src/domain/clubs/footballRecords';
import { clubsOf } from '../clubs';
import type { Football } from '../football';
import { injuriesOf } from '../injuries';
import type { Line } from '../squads';
import type { Links } from './links';
import { isBorrowed } from './photoGaps';
import type { PlayerSums, Tally } from './tally';
import { hasPhoto } from './teams';

/** The league whose fantasy game everybody plays. */
export const FANTASY_LEAGUE = 2021;

const GOAL_POINTS: Readonly<Record<Line, number>> = { GK: 10, DEF: 6, MID: 5, FWD: 4 };
const CLEAN_SHEET_POINTS: Readonly<Record<Line, number>> = { GK: 4, DEF: 4, MID: 1, FWD: 0 };
/**
 * Copied by name from the sums to the record, so each name here has to exist in both.
 */
const FIGURES = [
  'minutes',
  'starts',
  'goals',
  'assists',
  'cleanSheets',
  'yellow',
  'red',
  'saves',
] as const;

/**
 * Saves are rounded down over the whole sum, not match by match: 7 saves give 2 points. A defender
 * with 10 starts, 1 goal, 2 assists, 4 clean sheets and a yellow card gets 20 + 6 + 6 + 16 - 1 =
 * 47.
 */
const pointsOf = (line: Line, sums: PlayerSums): number =>
  2 * sums.starts +
  GOAL_POINTS[line] * sums.goals +
  3 * sums.assists +
  CLEAN_SHEET_POINTS[line] * sums.cleanSheets +
  Math.floor(sums.saves / 3) -
  sums.yellow -
  3 * sums.red;

/** The fantasy game's figures by player id. */
export const fantasyFigures = (
  football: Football,
  { players }: Tally,
  now: number,
  links: Links,
): Record<string, FplStats> => {
  const clubs = clubsOf(FANTASY_LEAGUE);
  // The key is the player object itself, so news is found only while injuries and squads hand out
  // the same objects.
  const notes = new Map(
    clubs.flatMap(club =>
      injuriesOf(football, club, now).map(({ player, note }) => [player, note] as const),
    ),
  );
  return Object.fromEntries(
    clubs
      .flatMap(club => football.squad(club.id))
      .map(player => {
        // A player without sums still gets a record, with every figure and the points at zero.
        const sums = players.get(player.id);
        const figures = Object.fromEntries(FIGURES.map(name => [name, sums?.[name] ?? 0]));
        return [
          player.id,
          {
            ...(figures as Record<(typeof FIGURES)[number], number>),
            points: sums ? pointsOf(player.line, sums) : 0,
            ...(notes.has(player) ? { news: notes.get(player) } : {}),
            // The game has pictures of some players whom the clubs' source shows without a face.
            ...(isBorrowed(player) || (!hasPhoto(player) && player.id % 2)
              ? { photo: links.player(player.id) }
              : {}),
          },
        ];
      }),
  );
};

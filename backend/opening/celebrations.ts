/*
 * Draws goal celebrations as WebP pictures and returns them by database path. For each player one
 * record lists the poses, and each pose has its picture under a second path with the same key and
 * id. The first player comes from the script of the running match, the second from a fixed place
 * in a squad.
 */
import { celebrationKey } from '../../src/domain/rooms/celebrations';
import { type Club, clubOfCode } from '../football/clubs';
import type { Fixture } from '../football/fixture';
import type { Football } from '../football/football';
import { isGoal } from '../football/records/statistics';
import { type Footballer, INTERNATIONAL } from '../football/squads';
import { CELEBRATION_POSES, drawCelebration } from '../pictures/celebration';
import { toWebpData } from '../pictures/webp';

const WIDTH = 256;
const PHOTO_EDITOR = 'Lina';

/** The next player to score for the home side of a match. */
const nextScorer = (football: Football, fixture: Fixture, now: number): Footballer | undefined =>
  football
    .script(fixture)
    .plays.find(play => isGoal(play) && play.side === 'home' && fixture.kickOff + play.at > now)
    ?.who;

/** How two players celebrate: the next scorer of the first running match, and a star with many ideas. */
export const celebrationsAtOpening = async (
  football: Football,
  running: Fixture | undefined,
  now: number,
): Promise<Record<string, unknown>> => {
  const writes: Record<string, unknown> = {};
  const add = async (player: Footballer, club: Club, count: number): Promise<void> => {
    const key = celebrationKey(player.name);
    // Poses count from 0 for the drawing but from 1 in the id, so a count of 2 gives pose1 and
    // pose2.
    const ids = Array.from({ length: count }, (_, pose) => `pose${pose + 1}`);
    const pics = Object.fromEntries(ids.map(id => [id, { v: now, by: PHOTO_EDITOR }]));
    writes[`app_data/celebrations/${key}`] = { name: player.name, pics };
    await Promise.all(
      ids.map(async (id, pose) => {
        const drawing = drawCelebration(player, club, pose);
        writes[`app_data/celebblobs/${key}/${id}`] = await toWebpData(drawing, WIDTH);
      }),
    );
  };
  // Without a running match, or with no home goal still to come, this is undefined. Then only the
  // star is drawn, since `Promise.all` lets a plain undefined pass.
  const scorer = running && nextScorer(football, running, now);
  const star = clubOfCode(INTERNATIONAL.club);
  await Promise.all([
    scorer && add(scorer, football.club(running.home), 2),
    add(football.squad(star.id)[INTERNATIONAL.place]!, star, CELEBRATION_POSES),
  ]);
  return writes;
};

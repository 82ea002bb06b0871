import { ACTIVE_LEAGUES } from '../../../../domain/match/leagues';
import * as settling from '../../../../domain/picks/settling';
import { broken } from '../../broken';

const { readMatches, rebuildLeaderboard } = settling;

export default [
  broken('boardReads', 'every league is read', settling, 'rebuildLeaderboard', async options => {
    await readMatches(
      options.db,
      ACTIVE_LEAGUES.map(({ id }) => id),
    );
    return rebuildLeaderboard(options);
  }),
  broken('boardReads', 'nothing is scored', settling, 'rebuildLeaderboard', options =>
    rebuildLeaderboard({ ...options, settle: false }),
  ),
];

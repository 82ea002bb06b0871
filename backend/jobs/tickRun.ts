import { isRecord } from '../../src/domain/base/isRecord';
import { toList } from '../../src/domain/base/toList';
import type { Match } from '../../src/domain/match/match';
import { LIVE_STATUSES } from '../../src/domain/match/matchStates';
import { normalizeMatches } from '../../src/domain/match/normalizeMatch';
import { teamShortName } from '../../src/domain/match/teamShortName';
import type { Database } from '../database/database';
import { takeAlertCounts } from '../push/log';

interface Minute {
  /** How many updates failed in this minute. */
  failures: number;
  /** When an update last went well, in ms. */
  updatedAt: number;
}

/** Notes each minute how the live updater is doing, and what it found. Everybody may read it: it names no person. */
export const writeTickRun = async (
  database: Database,
  { failures, updatedAt }: Minute,
): Promise<void> => {
  const active = normalizeMatches(toList(database.read('cache_v2/live/matches'))).filter(
    ({ status }) => LIVE_STATUSES.includes(status),
  );
  const isLinked = ({ leagueId }: Match): boolean => {
    const feed = database.read(`cache_v2/meta/livefeed/${leagueId}`);
    return isRecord(feed) && !feed.error && Number(feed.aligned) > 0;
  };
  const silent = active.filter(match => !isLinked(match));
  await database.writeAll({
    'cache_v2/tickplan': { ts: updatedAt },
    'cache_v2/meta/tickrun': {
      ts: updatedAt,
      active: active.length,
      linked: active.length - silent.length,
      ...(await takeAlertCounts(database)),
      silent: silent.map(
        ({ homeTeam, awayTeam }) => `${teamShortName(homeTeam)} v ${teamShortName(awayTeam)}`,
      ),
      errors: failures ? [`${failures} of the last minute's updates failed`] : [],
    },
  });
};

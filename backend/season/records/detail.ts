import type { MatchDetail } from '../../../src/domain/footballRecords';
import type { Fixture } from '../fixture';
import type { Football } from '../football';
import { MINUTE_MS } from '../script';
import { commentaryOf } from './commentary';
import { NAME_DELAY_MS } from './events';
import { lineupsOf } from './lineups';
import { isGoal, statisticsOf } from './statistics';

const LINEUPS_BEFORE_MS = 60 * MINUTE_MS;
const KEPT_MS = 8 * 60 * MINUTE_MS;

/** Line-ups an hour before kick-off; from then on figures and commentary, each minute anew. */
export const detailRecord = (
  football: Football,
  fixture: Fixture,
  now: number,
): MatchDetail | null => {
  const script = football.script(fixture);
  const played = now - fixture.kickOff;
  if (script.plan.fixed || played < -LINEUPS_BEFORE_MS || played > KEPT_MS) return null;
  const squads = { home: football.squad(fixture.home), away: football.squad(fixture.away) };
  const lineups = lineupsOf(script, played, squads);
  if (played < (script.plan.feedLag ?? 0) * MINUTE_MS) return { lineups };
  return {
    lineups,
    stats: statisticsOf(script, played),
    commentary: commentaryOf(script, played, {
      home: football.club(fixture.home).short,
      away: football.club(fixture.away).short,
    }),
    goals: script.plays
      .filter(play => isGoal(play) && play.at + NAME_DELAY_MS <= played)
      .map(({ min, who, other }) => ({
        min,
        who: who.name,
        ...(other ? { assist: other.name } : {}),
      })),
  };
};

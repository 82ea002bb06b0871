import type { MatchMark } from '../../../src/domain/match';
import { MARK_KINDS } from '../draft';
import { creditedSide, type Play, type Script } from '../script';
import { isGoal } from './statistics';

/** As with a real feed, the score is known first and the scorer a little later. */
export const NAME_DELAY_MS = 5_000;

const markOf = ({ kind, side, who, min, extra }: Play): MatchMark => ({
  kind: kind as MatchMark['kind'],
  side,
  name: who.name,
  min,
  ...(extra ? { extra } : {}),
});

/** Goals stand beside the side that they count for; the timeline has each player on his own side. */
export const eventsRecord = (
  { plays, plan }: Script,
  played: number,
): { goals: MatchMark[]; timeline: MatchMark[] } | null => {
  if (plan.fixed) return null;
  const marks = plays.filter(
    ({ kind, at }) => MARK_KINDS.includes(kind) && at + NAME_DELAY_MS <= played,
  );
  if (!marks.length) return null;
  return {
    goals: marks.filter(isGoal).map(play => ({ ...markOf(play), side: creditedSide(play) })),
    timeline: marks.map(markOf),
  };
};

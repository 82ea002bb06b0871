import { MINUTE_MS } from '../../../src/domain/base/time';
import { creditedSide, type MatchMark } from '../../../src/domain/match/match';
import { MARK_KINDS } from '../draft';
import { countsAt, type Play, type Script } from '../script';

/** As with a real feed, the score is known first and the scorer a little later. */
export const NAME_DELAY_MS = 5_000;

const markOf = ({ kind, side, who, min, extra }: Play): MatchMark => ({
  kind: kind === 'annulled' ? 'goal' : (kind as MatchMark['kind']),
  side,
  name: who.name,
  min,
  ...(extra ? { extra } : {}),
});

/** Goals are listed for the side that they count for; the timeline has each player on their own side. */
export const eventsRecord = (
  { plays, plan }: Script,
  played: number,
): { goals: MatchMark[]; timeline: MatchMark[] } | null => {
  // Nothing is known of a match before its score is.
  if (played < (plan.feedLag ?? 0) * MINUTE_MS) return null;
  const marks = plays.filter(
    play =>
      play.at + NAME_DELAY_MS <= played &&
      (MARK_KINDS.includes(play.kind) || countsAt(play, played)),
  );
  if (!marks.length) return null;
  return {
    goals: marks
      .filter(play => countsAt(play, played))
      .map(play => ({ ...markOf(play), side: creditedSide(play) })),
    timeline: marks.map(markOf),
  };
};

import type { Services } from '../../core/services';
import { type LiveEvent, nthGoal, scoreOf } from '../../domain/match/liveEvents';
import { type Match, type MatchMark, otherSide, type Side } from '../../domain/match/match';
import { type CelebrationIndex, pickCelebrationPic } from '../../domain/rooms/celebrations';

/** What the goal list adds to a goal that was first seen as a change of the score. */
export interface GoalScorerInfo {
  player: string;
  title: string;
  sub: string;
  kind: MatchMark['kind'];
  /** A picture of the player, celebrating. */
  pic?: string;
  /** The player's photo in the club's squad. */
  face?: string;
}

export type GoalsByMatch = Readonly<Record<string, readonly MatchMark[]>>;

/** The photo of a player of one side, if the squad has one. */
export type SquadLookup = (match: Match, side: Side, player: string) => Promise<string | null>;

const KINDS: Readonly<Record<string, string>> = { og: 'Own goal', pen: 'Penalty' };

const celebrationOf = async (
  player: string,
  index: CelebrationIndex | null | undefined,
  celebrations: Pick<Services['celebrations'], 'fetchPicture'> | null | undefined,
  random: () => number,
): Promise<string | null> => {
  const pic = celebrations && pickCelebrationPic(index, player, random);
  return pic ? celebrations.fetchPicture(pic).catch(() => null) : null;
};

type GoalEvent = Pick<LiveEvent, 'type' | 'match' | 'side' | 'player'>;

/** The entry in the server's list for a goal that was seen as a change of the score; null until there is one. */
export const listedGoal = (
  { type, match, side, player }: GoalEvent,
  goals: GoalsByMatch,
): MatchMark | null => {
  if (type !== 'goal' || player || !side) return null;
  const { h, a } = scoreOf(match);
  return nthGoal(goals[match.id], side, Number(side === 'home' ? h : a));
};

/** Who scored a goal, with a picture; null as long as the server's list doesn't have it. */
export const resolveGoalScorer = async (
  event: GoalEvent,
  goals: GoalsByMatch,
  index?: CelebrationIndex | null,
  celebrations?: Pick<Services['celebrations'], 'fetchPicture'> | null,
  random: () => number = Math.random,
  lookup?: SquadLookup,
): Promise<GoalScorerInfo | null> => {
  const { match, side } = event;
  const goal = listedGoal(event, goals);
  if (!goal || !side) return null;

  const { name, kind, min } = goal;
  const info: GoalScorerInfo = {
    player: name,
    title: `⚽ GOAL! ${name}`,
    sub: [KINDS[kind], min && `${min}'`].filter(Boolean).join(' · '),
    kind,
  };
  // Nobody celebrates an own goal, and its scorer plays for the other side.
  const isOwnGoal = kind === 'og';
  const pic = isOwnGoal ? null : await celebrationOf(name, index, celebrations, random);
  if (pic) return { ...info, pic };
  const hisSide = isOwnGoal ? otherSide(side) : side;
  const face = await lookup?.(match, hisSide, name).catch(() => null);
  return face ? { ...info, face } : info;
};

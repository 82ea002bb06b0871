/** What people in a match room talk about. */
const TOPICS = [
  'before',
  'pick',
  'pickDraw',
  'lineups',
  'kickOff',
  'goal',
  'opener',
  'equaliser',
  'lateGoal',
  'rout',
  'penalty',
  'ownGoal',
  'check',
  'annulled',
  'yellow',
  'red',
  'sub',
  'save',
  'miss',
  'post',
  'corner',
  'leading',
  'trailing',
  'level',
  'watching',
  'neutral',
  'closing',
  'pickHolds',
  'halfTime',
  'secondHalf',
  'won',
  'drew',
  'rightPick',
  'wrongPick',
  'after',
  'silence',
  'reply',
] as const;
export type Topic = (typeof TOPICS)[number];

/**
 * Lines by who says them: a supporter of the side that the line is about, one of the other side, or anybody.
 *
 * {team} is the side that acts or the speaker's own, {rival} the other one. {who} is the player, {other} the one who
 * goes off. {min} is the minute, {score} has the home side first, and {friend} is whoever spoke last.
 */
export interface Lines {
  ours?: readonly string[];
  theirs?: readonly string[];
  all?: readonly string[];
}
export type Phrasebook = Readonly<Record<Topic, Lines>>;

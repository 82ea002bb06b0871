/** What may open by itself, the most important first. */
const TURNS = [
  'tour',
  'news',
  'results',
  'quick',
  'pushStopped',
  'newVersion',
  'androidApp',
  'alerts',
  'battery',
  'install',
] as const;
export type Turn = (typeof TURNS)[number];

/** These lie over the page, so they come before somebody has begun to use it, or not at all. */
const COVERING: readonly Turn[] = ['news', 'results'];

export interface Situation {
  /** What has a reason to be there now. */
  due: readonly Turn[];
  /** What is there already. */
  open: Turn | null;
  /** Something that the person opened, such as a game, fills the screen. */
  isScreenFilled: boolean;
  /** The person has touched the page since it was opened. */
  isInUse: boolean;
}

/** Who may be there: one at a time, and nothing takes another's place while that is due. */
export const whoseTurn = ({ due, open, isScreenFilled, isInUse }: Situation): Turn | null => {
  const able = TURNS.filter(turn => due.includes(turn) && !(isInUse && COVERING.includes(turn)));
  if (open && able.includes(open)) return open;
  return isScreenFilled ? null : (able[0] ?? null);
};

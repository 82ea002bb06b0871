/** What opens over the page by itself, the most important first. */
const OVER = ['tour', 'news', 'results'] as const;

/** What offers itself at the foot of the screen, the most important first. */
const STRIPS = ['quick', 'pushStopped', 'androidApp', 'alerts', 'battery', 'install'] as const;

export type Over = (typeof OVER)[number];
type Strip = (typeof STRIPS)[number];
export type Turn = Over | Strip;

export interface Turns {
  over: Over | null;
  strip: Strip | null;
}

export interface Situation {
  /** Everything that has a reason to be there now. */
  due: readonly Turn[];
  /** What is there already. */
  open: Turns;
  /** Something that the person opened, such as a game, fills the screen. */
  isScreenFilled: boolean;
  /** Whether the person isn't doing anything that a window would interrupt. */
  isQuiet: boolean;
}

const turnOver = ({ due, open, isScreenFilled, isQuiet }: Situation): Over | null => {
  const [first = null] = OVER.filter(turn => due.includes(turn));
  // Results come a moment after their turn: until they open, any touch of the page holds them up.
  if (open.over === first && first !== 'results') return first;
  // Before the tour, nobody can be in the middle of anything.
  return !isScreenFilled && (isQuiet || first === 'tour') ? first : null;
};

const turnOfStrip = ({ due, open, isScreenFilled }: Situation): Strip | null => {
  const [first = null] = STRIPS.filter(turn => due.includes(turn));
  // A match kicks off whether or not a window is still waiting for its moment.
  const mustWait = isScreenFilled || (first !== 'quick' && OVER.some(turn => due.includes(turn)));
  return mustWait
    ? (STRIPS.find(turn => turn === open.strip && due.includes(turn)) ?? null)
    : first;
};

/**
 * What may be there: one window and one strip, each the most important that is due. A window comes over a strip that
 * is there already; an offer waits for the windows.
 */
export const whoseTurn = (situation: Situation): Turns => ({
  over: turnOver(situation),
  strip: turnOfStrip(situation),
});

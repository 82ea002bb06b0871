/** How important an entry of the feed is, to be seen without reading it. */
export type FeedTier = 'major' | 'key' | 'phase' | 'minor';

interface CommentaryClass {
  kind: string;
  icon: string;
  title: string;
  tier: FeedTier;
}

/** The first row whose words occur in a line names its kind: "attempt saved" is a save, not a shot. */
export const COMMENTARY_KINDS = [
  ['sub', /substitution|\breplaces\b/i, '🔁', 'Substitution', 'key'],
  ['var', /\bvar\b|video assistant|goal disallowed|goal cancelled|review/i, '📺', 'VAR', 'major'],
  ['injury', /injur|treatment|stretcher/i, '🩹', 'Injury', 'key'],
  ['corner', /^corner\b|corner,/i, '🚩', 'Corner', 'minor'],
  ['offside', /offside/i, '🚫', 'Offside', 'minor'],
  ['save', /\bsave[ds]?\b/i, '🧤', 'Save', 'key'],
  [
    'post',
    /hits the (?:bar|post)|crossbar|woodwork|off the (?:bar|post)/i,
    '🥅',
    'Off the woodwork',
    'key',
  ],
  ['shot', /attempt|shot|header|blocked|misses|wide|over the bar/i, '🎯', 'Shot', 'minor'],
  ['foul', /foul|handball|free kick/i, '🦵', 'Foul', 'minor'],
  ['delay', /delay|time[- ]wasting/i, '⏱️', 'Delay', 'minor'],
] as const satisfies readonly (readonly [string, RegExp, string, string, FeedTier])[];

const OTHER: CommentaryClass = { kind: 'info', icon: '•', title: 'Play', tier: 'minor' };

export const classifyCommentary = (text: string, type?: string | null): CommentaryClass => {
  const tested = `${type ?? ''} ${text}`;
  const row = COMMENTARY_KINDS.find(([, words]) => words.test(tested));
  if (!row) return OTHER;
  const [kind, , icon, title, tier] = row;
  return { kind, icon, title, tier };
};

import type { Side } from '../../src/domain/match/match';
import type { Draft } from './draft';
import type { Score } from './script';

/** What the season needs of a match that has to show something. */
export interface Plan {
  /** Fixed moments before the rest of the match is made up around them. */
  moments?: readonly Draft[];
  /** Nothing else that matters happens before this minute. */
  quietUntil?: number;
  /** A match that does not turn out like this is made up again. */
  wanted?(score: Score, halfTime: Score): boolean;
  /** Minutes for which the feed goes on saying that the match has not begun. */
  feedLag?: number;
  /** The match never starts. */
  isCancelled?: true;
}

const goal = (min: number, side: Side, more: Partial<Draft> = {}): Draft => ({
  kind: 'goal',
  min,
  side,
  ...more,
});

export const PLANS = {
  home: { wanted: ({ home, away }) => home > away },
  away: { wanted: ({ home, away }) => home < away },
  draw: { wanted: ({ home, away }) => home === away },
  /** The first half has everything that a timeline can show. */
  full: {
    moments: [
      goal(12, 'home', { assisted: true }),
      { kind: 'yellow', min: 21, side: 'away' },
      goal(27, 'away', { kind: 'pen' }),
      { kind: 'red', min: 35, side: 'away' },
      // An own goal by the away side: it counts for the home side.
      goal(41, 'away', { kind: 'og' }),
      goal(57, 'home', { assisted: true }),
      { kind: 'annulled', min: 66, side: 'away' },
    ],
    quietUntil: 57,
  },
  /** People who wait for this match want to see something. */
  goals: { wanted: ({ home, away }) => home + away >= 2 },
  level: { wanted: (_, { home, away }) => home === 1 && away === 1 },
  late: { feedLag: 25 },
  /** Nobody learns how it went before the next day. */
  lost: { feedLag: 24 * 60 },
  cancelled: { isCancelled: true },
} as const satisfies Record<string, Plan>;
export type PlanName = keyof typeof PLANS;

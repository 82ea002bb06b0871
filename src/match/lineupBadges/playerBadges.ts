/*
 * Turns a player's counters into the badges to show and into one line of text for them. Both come
 * from the same list, so the title names just what the icons show, in the same order.
 */
import { counted } from '../../domain/base/counted';
import type { LineupBadgeCounters } from './lineupBadgeCounts';

export interface PlayerBadge {
  /**
   * Occurs once per player at most, so it can serve as a key when the badges are rendered.
   */
  k: 'goal' | 'og' | 'yellow' | 'red' | 'off' | 'on';
  icon: string;
  n: number;
  label: string;
  /** For own goals. */
  own?: boolean;
}

/**
 * Penalties are already among the goals, so they are named in brackets and not added: 2 goals with
 * 1 penalty give "2 goals (1 penalty)".
 */
const goalLabel = ({ goals, pens }: LineupBadgeCounters): string =>
  counted(goals, 'goal') + (pens ? ` (${pens} penalty)` : '');

export const playerBadges = (counters: LineupBadgeCounters | null | undefined): PlayerBadge[] => {
  if (!counters) return [];
  const { goals, og, yellow, red, off, on } = counters;
  const badges: PlayerBadge[] = [
    { k: 'goal', icon: '⚽', n: goals, label: goalLabel(counters) },
    { k: 'og', icon: '⚽', n: og, label: og > 1 ? `${og} own goals` : 'own goal', own: true },
    {
      k: 'yellow',
      icon: '🟨',
      n: yellow,
      label: yellow > 1 ? `${yellow} yellow cards` : 'yellow card',
    },
    { k: 'red', icon: '🟥', n: red, label: 'red card' },
    { k: 'off', icon: '⬇', n: Number(off), label: 'substituted off' },
    { k: 'on', icon: '⬆', n: Number(on), label: 'came on as a substitute' },
  ];
  // Counts of zero drop out here; `off` and `on` were made 0 or 1 so that the same test fits them.
  return badges.filter(({ n }) => n > 0);
};

/**
 * An empty string when there is nothing to show.
 */
export const badgeTitle = (counters: LineupBadgeCounters | null | undefined): string =>
  playerBadges(counters)
    .map(({ label }) => label)
    .join(', ');

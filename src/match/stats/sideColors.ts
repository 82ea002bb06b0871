/** Fixed, so that the sides stay apart in drawings where both clubs wear the same. */
export const SIDE_COLORS = { home: '#4aa3ff', away: '#ff6b6b' } as const;

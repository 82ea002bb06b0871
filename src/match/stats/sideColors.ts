/** Fixed, so that drawings tell the sides apart even when both clubs wear the same colours. */
export const SIDE_COLORS = { home: '#4aa3ff', away: '#ff6b6b' } as const;

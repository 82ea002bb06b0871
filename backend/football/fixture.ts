import type { PlanName } from './plans';

/** A match of the calendar. What happens in it follows from the season's seed and these few facts. */
export interface Fixture {
  id: number;
  leagueId: number;
  /** Club ids. */
  home: number;
  away: number;
  /** Kick-off in ms. */
  kickOff: number;
  stage?: string;
  plan?: PlanName;
}

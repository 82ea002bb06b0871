import { HOUR_MS, WEEK_MS } from '../../src/domain/base/time';
import type { PlanName } from './plans';

/** A match of the calendar. What happens in it follows from the season's seed and these few facts. */
export interface Fixture {
  id: number;
  /** Which season it belongs to, the first being 1. */
  season: number;
  leagueId: number;
  /** Club ids. */
  home: number;
  away: number;
  /** Kick-off in ms. */
  kickOff: number;
  /** The matchday, if the competition counts them. */
  round?: number;
  /** Its letter, where a competition has several tables. */
  group?: string;
  stage?: string;
  plan?: PlanName;
  /** For a match that has to have a winner: by how many goals the home side is ahead from the first leg. */
  lead?: number;
  /** When it was drawn, in ms; before, nobody knows who will meet. */
  drawnAt?: number;
  /** The original kick-off of a match that was postponed. */
  putOff?: number;
  /** The club at whose ground it is played, when that is not the home side's. */
  ground?: number;
}

/** How long it isn't known when a postponed match will be played. */
const OPEN_DATE_MS = WEEK_MS;
/** How late a match is postponed. */
const PUT_OFF_MS = 6 * HOUR_MS;

export const isPutOff = ({ putOff = 0 }: Fixture, now: number): boolean =>
  now >= putOff - PUT_OFF_MS && now < putOff + OPEN_DATE_MS;

/** When it begins, as far as anybody knows. */
export const dateOf = ({ kickOff, putOff }: Fixture, now: number): number =>
  putOff !== undefined && now < putOff + OPEN_DATE_MS ? putOff : kickOff;

export const isDrawn = ({ drawnAt = 0 }: Fixture, now: number): boolean => now >= drawnAt;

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
  /** The matchday, where there are such. */
  round?: number;
  /** Its letter, where a competition has several tables. */
  group?: string;
  stage?: string;
  plan?: PlanName;
  /** A match that has to bring a winner: by how many goals the home side is ahead from the first leg. */
  lead?: number;
  /** Before, nobody knows who will meet, in ms. */
  drawnAt?: number;
  /** When it should have begun, before it was put off. */
  putOff?: number;
  /** The club at whose ground it is played, when that is not the home side's. */
  ground?: number;
}

/** So long nobody can say when a match that was put off will be played. */
const OPEN_DATE_MS = WEEK_MS;
/** So late it is put off. */
const PUT_OFF_MS = 6 * HOUR_MS;

export const isPutOff = ({ putOff = 0 }: Fixture, now: number): boolean =>
  now >= putOff - PUT_OFF_MS && now < putOff + OPEN_DATE_MS;

/** When it begins, as far as anybody knows. */
export const dateOf = ({ kickOff, putOff }: Fixture, now: number): number =>
  putOff !== undefined && now < putOff + OPEN_DATE_MS ? putOff : kickOff;

export const isDrawn = ({ drawnAt = 0 }: Fixture, now: number): boolean => now >= drawnAt;

import { DAY_MS, MINUTE_MS } from '../../src/domain/base/time';
import type { Match, MatchStatus } from '../../src/domain/match/match';
import { halfTimeOf, type Script, scoreAt, secondHalfOf } from './script';

export type MatchState = Pick<Match, 'status' | 'minute' | 'score'>;

/** Until then only the day of a match is sure. */
const TIMED_DAYS = 7;

/** The feed's minute stands still while time is added. */
const minuteOf = (played: number, last: number): number =>
  Math.min(last, Math.floor(played / MINUTE_MS) + 1);

/** How a match stands. It depends on the time alone, so a season that stood still catches up by itself. */
export const stateAt = (script: Script, kickOff: number, now: number): MatchState => {
  const { plan, plays, length } = script;
  const played = now - kickOff;
  if (plan.fixed) return { status: plan.fixed };
  if (played < (plan.feedLag ?? 0) * MINUTE_MS) {
    return { status: played < -TIMED_DAYS * DAY_MS ? 'SCHEDULED' : 'TIMED' };
  }
  const halfTime = halfTimeOf(script);
  const secondHalf = secondHalfOf(script);
  const score = {
    fullTime: scoreAt(plays, played),
    ...(played >= halfTime ? { halfTime: scoreAt(plays, halfTime) } : {}),
  };
  if (played >= length) return { status: 'FINISHED', score };
  const status: MatchStatus = played >= halfTime && played < secondHalf ? 'PAUSED' : 'IN_PLAY';
  const minute =
    played < secondHalf ? minuteOf(played, 45) : 45 + minuteOf(played - secondHalf, 45);
  return { status, minute, score };
};

export const isOver = (script: Script, kickOff: number, now: number): boolean =>
  !script.plan.fixed && now - kickOff >= script.length;

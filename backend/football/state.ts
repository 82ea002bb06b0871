import { DAY_MS, MINUTE_MS } from '../../src/domain/base/time';
import type { Match, MatchStatus } from '../../src/domain/match/match';
import { dateOf, type Fixture, isPutOff } from './fixture';
import type { Football } from './football';
import { PLANS, type Plan } from './plans';
import { halfTimeOf, type Script, scoreAt, secondHalfOf } from './script';

type MatchState = Pick<Match, 'status' | 'minute' | 'score'>;

/** How many days before a match its time is fixed; until then only the day is certain. */
const TIMED_DAYS = 7;
/** No match takes longer. */
export const LONGEST_MATCH_MS = 115 * MINUTE_MS;

const planOf = ({ plan }: Fixture): Plan => (plan ? PLANS[plan] : {});
const lagOf = (fixture: Fixture): number => (planOf(fixture).feedLag ?? 0) * MINUTE_MS;

/** Whether it will be played at all, as far as is known now. */
export const isOn = (fixture: Fixture, now: number): boolean =>
  !planOf(fixture).isCancelled && !isPutOff(fixture, now);

/** The feed's minute, which stands still while time is added. */
export const minuteAt = (script: Script, played: number): number => {
  const secondHalf = secondHalfOf(script);
  const minuteOf = (ms: number): number => Math.min(45, Math.floor(ms / MINUTE_MS) + 1);
  return played < secondHalf ? minuteOf(played) : 45 + minuteOf(played - secondHalf);
};

/** The last whistle has gone, and the feed knows of it. */
export const isOver = (football: Football, fixture: Fixture, now: number): boolean => {
  const played = now - fixture.kickOff;
  if (played < 0 || played < lagOf(fixture) || !isOn(fixture, now)) return false;
  return played >= LONGEST_MATCH_MS || played >= football.result(fixture).length;
};

/** The state of a match. It depends on the time alone, so a season that stood still catches up by itself. */
export const stateAt = (football: Football, fixture: Fixture, now: number): MatchState => {
  if (planOf(fixture).isCancelled) return { status: 'CANCELLED' };
  if (isPutOff(fixture, now)) return { status: 'POSTPONED' };
  const played = now - dateOf(fixture, now);
  const lag = lagOf(fixture);
  if (played < lag || played < 0) {
    const isTimed = played >= -TIMED_DAYS * DAY_MS && lag < LONGEST_MATCH_MS;
    return { status: isTimed ? 'TIMED' : 'SCHEDULED' };
  }
  if (isOver(football, fixture, now)) {
    const { fullTime, halfTime } = football.result(fixture);
    return { status: 'FINISHED', score: { fullTime, halfTime } };
  }
  const script = football.script(fixture);
  const halfTime = halfTimeOf(script);
  const isBreak = played >= halfTime && played < secondHalfOf(script);
  const status: MatchStatus = isBreak ? 'PAUSED' : 'IN_PLAY';
  return {
    status,
    minute: minuteAt(script, played),
    score: {
      fullTime: scoreAt(script.plays, played),
      ...(played >= halfTime ? { halfTime: scoreAt(script.plays, halfTime) } : {}),
    },
  };
};

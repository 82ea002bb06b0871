import { MINUTE_MS } from '../../../src/domain/base/time';
import { creditedSide, type Side } from '../../../src/domain/match/match';
import {
  MATCH_SPAN_MS,
  ROOM_CLOSE_GRACE_MS,
  ROOM_OPENS_BEFORE_MS,
} from '../../../src/domain/rooms/roomWindow';
import type { PlayKind } from '../draft';
import type { Random } from '../random';
import { CHECK_MS, halfTimeOf, type Play, type Script, scoreAt, secondHalfOf } from '../script';
import type { Topic } from './topics';

/** Somebody says something: about a play, about their own pick, or about nothing in particular. */
export interface Moment {
  /** Time after kick-off, in ms. */
  at: number;
  about: Topic | 'ownPick' | 'quiet' | 'pickResult';
  /** The side that it is about. */
  side?: Side;
  play?: Play;
}

const SECOND_MS = 1000;
/** Nobody gives away what the app itself does not know yet. */
const FIRST_WORD_MS = 7 * SECOND_MS;
const ROOM_END_MS = MATCH_SPAN_MS + ROOM_CLOSE_GRACE_MS - MINUTE_MS;
/** A room without a result stays open for another hour. */
const SILENT_END_MS = ROOM_END_MS + 55 * MINUTE_MS;

/** Play -> how many lines it is worth on average, and within what time. */
const REACTIONS: { readonly [kind in PlayKind]?: readonly [lines: number, ms: number] } = {
  goal: [9, 80 * SECOND_MS],
  pen: [8, 80 * SECOND_MS],
  og: [8, 80 * SECOND_MS],
  yellow: [1.2, 40 * SECOND_MS],
  red: [6, 80 * SECOND_MS],
  sub: [0.35, 40 * SECOND_MS],
  save: [0.7, 25 * SECOND_MS],
  miss: [0.6, 25 * SECOND_MS],
  post: [3, 30 * SECOND_MS],
  corner: [0.12, 20 * SECOND_MS],
};
const PLAIN_TOPICS: { readonly [kind in PlayKind]?: Topic } = {
  pen: 'penalty',
  og: 'ownGoal',
  yellow: 'yellow',
  red: 'red',
  sub: 'sub',
  save: 'save',
  miss: 'miss',
  post: 'post',
  corner: 'corner',
};

const LATE_MINUTE = 85;
const ROUT = 3;

/** What there is to say about a goal, apart from that it was one. */
const goalTopic = (play: Play, { plays }: Script): Topic => {
  const score = scoreAt(plays, play.at);
  const side = creditedSide(play);
  const lead = side === 'home' ? score.home - score.away : score.away - score.home;
  if (play.min >= LATE_MINUTE && Math.abs(lead) <= 1) return 'lateGoal';
  if (lead >= ROUT) return 'rout';
  if (lead === 0) return 'equaliser';
  return score.home + score.away === 1 ? 'opener' : 'goal';
};

const spread = (
  random: Random,
  count: number,
  from: number,
  ms: number,
  moment: Omit<Moment, 'at'>,
): Moment[] => {
  const lines = Math.floor(count + random());
  // Most lines come at once, the last ones from people who had to find their words.
  return Array.from({ length: lines }, () => ({ ...moment, at: from + ms * random() ** 1.7 }));
};

const reactionsTo = (random: Random, play: Play, script: Script): Moment[] => {
  const { kind, side } = play;
  const from = play.at + FIRST_WORD_MS;
  if (kind === 'annulled') {
    const end = play.at + CHECK_MS;
    return [
      ...spread(random, 4, from, 25 * SECOND_MS, { about: 'goal', side, play }),
      ...spread(random, 3, from + 30 * SECOND_MS, 45 * SECOND_MS, { about: 'check', side, play }),
      ...spread(random, 6, end + 2 * SECOND_MS, 60 * SECOND_MS, { about: 'annulled', side, play }),
    ];
  }
  const [count, ms] = REACTIONS[kind] ?? [0, 0];
  const about = { side, play };
  const topic = PLAIN_TOPICS[kind];
  if (kind !== 'goal')
    return topic ? spread(random, count, from, ms, { ...about, about: topic }) : [];
  return [
    ...spread(random, count * 0.65, from, ms, { ...about, about: 'goal' }),
    ...spread(random, count * 0.35, from + 4000, ms, { ...about, about: goalTopic(play, script) }),
  ];
};

/** Small talk, but never during the noise after a goal. */
const smallTalk = (random: Random, from: number, to: number, busy: readonly number[]): Moment[] => {
  const moments: Moment[] = [];
  for (let at = from; at < to; at += (20 + random() * 50) * SECOND_MS) {
    if (!busy.some(time => at > time && at < time + 70 * SECOND_MS)) {
      moments.push({ at, about: 'quiet' });
    }
  }
  return moments;
};

const beforeKickOff = (random: Random): Moment[] => {
  const from = -ROOM_OPENS_BEFORE_MS;
  return [
    ...spread(random, 9, from + MINUTE_MS, 28 * MINUTE_MS, { about: 'before' }),
    ...spread(random, 6, from + 4 * MINUTE_MS, 25 * MINUTE_MS, { about: 'ownPick' }),
    ...spread(random, 3, from + 2 * MINUTE_MS, 20 * MINUTE_MS, { about: 'lineups' }),
  ];
};

const leaderAt = (plays: readonly Play[], time: number): Side | undefined => {
  const { home, away } = scoreAt(plays, time);
  return home === away ? undefined : home > away ? 'home' : 'away';
};

const afterMatch = (random: Random, { plays, length }: Script): Moment[] => {
  const side = leaderAt(plays, length);
  const result: Omit<Moment, 'at'> = side ? { about: 'won', side } : { about: 'drew' };
  return [
    ...spread(random, 9, length + 3 * SECOND_MS, 100 * SECOND_MS, result),
    ...spread(random, 5, length + 40 * SECOND_MS, 4 * MINUTE_MS, { about: 'pickResult' }),
    ...spread(random, 10, length + 3 * MINUTE_MS, ROOM_END_MS - length - 3 * MINUTE_MS, {
      about: 'after',
    }),
  ];
};

/** When somebody has something to say in the room of a match, and about what. In order of time. */
export const momentsOf = (random: Random, script: Script): Moment[] => {
  const { plays, length, plan } = script;
  if (plan.isCancelled) return [];
  const silentUntil = Math.min(SILENT_END_MS, (plan.feedLag ?? 0) * MINUTE_MS);
  const silence = spread(
    random,
    silentUntil / (5 * MINUTE_MS),
    MINUTE_MS,
    silentUntil - MINUTE_MS,
    {
      about: 'silence',
    },
  );
  const halfTime = halfTimeOf(script);
  const secondHalf = secondHalfOf(script);
  const busy = plays
    .filter(({ kind }) => ['goal', 'pen', 'og', 'annulled', 'red'].includes(kind))
    .map(({ at }) => at);
  const played: Moment[] = [
    ...spread(random, 4, 4 * SECOND_MS, 50 * SECOND_MS, { about: 'kickOff' }),
    ...plays.flatMap(play => reactionsTo(random, play, script)),
    ...smallTalk(random, MINUTE_MS, halfTime, busy),
    ...spread(random, 9, halfTime + 3 * SECOND_MS, 13 * MINUTE_MS, {
      about: 'halfTime',
      side: leaderAt(plays, halfTime),
    }),
    ...spread(random, 3, secondHalf + 3 * SECOND_MS, 50 * SECOND_MS, { about: 'secondHalf' }),
    ...smallTalk(random, secondHalf + MINUTE_MS, length, busy),
    ...afterMatch(random, script),
  ];
  return [
    ...beforeKickOff(random),
    ...silence,
    ...played.filter(({ at }) => at >= silentUntil),
  ].sort((a, b) => a.at - b.at);
};

import { pageNow } from '../core/page/pageClock';
import {
  creditedSide,
  type Match,
  type MatchMark,
  otherSide,
  type Side,
} from '../domain/match/match';
import { fullTimeScore, isFinished, isLive, statusNews } from '../domain/match/matchStates';
import { teamShortName } from '../domain/match/teamShortName';

/** One entry of a match's story: a goal, a card, or a phase of play. */
export interface TimelineItem {
  /** "ko", "ht", "ft", or "<kind>:<side>:<name>:<min>:<extra>". */
  key: string;
  kind: MatchMark['kind'] | 'trovalo' | 'halftime' | 'fulltime';
  /** Its place in time: the minute, with added minutes as hundredths. */
  order: number;
  icon: string;
  title: string;
  text: string;
  min: number;
  minText?: string;
  /** The player's own side, also for own goals; `scoringSide` is the one that gets the goal. */
  side?: Side;
  who?: string;
  scoringSide?: Side;
  /** The score after this goal, such as "2–1". */
  score?: string;
}

export const TIMELINE_ICONS: Readonly<Record<string, readonly [icon: string, title: string]>> = {
  goal: ['⚽', 'GOAL!'],
  pen: ['⚽', 'Penalty scored!'],
  og: ['⚽', 'Own goal!'],
  yellow: ['🟨', 'Yellow card'],
  red: ['🟥', 'Red card'],
};

const GOAL_VERBS: Readonly<Record<string, string>> = {
  goal: 'scores',
  pen: 'scores from the spot',
  og: 'puts it into his own net',
};

const HALF = 45;
const FULL = 90;
export const KICK_OFF_ORDER = -1;
const HALF_TIME_ORDER = 45.5;
const FULL_TIME_ORDER = 999;

export const isGoalKind = (kind: string): boolean => kind in GOAL_VERBS;

export const minuteMark = ({ min, extra }: Pick<MatchMark, 'min' | 'extra'>): string =>
  extra ? `${min}+${extra}'` : `${min}'`;

/** The minute as text beside an entry; nothing at kick-off. */
export const minuteBeside = ({ minText, min }: Pick<TimelineItem, 'minText' | 'min'>): string =>
  minText ?? (min ? `${min}'` : '');

export const isReplayable = (item: Pick<TimelineItem, 'side' | 'kind'>): boolean =>
  Boolean(item.side) && item.kind in TIMELINE_ICONS;

/** Whether a goal no longer counts. One whose scorer or minute was corrected still does. */
export const isTakenBack = (goal: TimelineItem, items: readonly TimelineItem[]): boolean => {
  if (!isGoalKind(goal.kind)) return false;
  const { scoringSide, score = '', who, min } = goal;
  const goals = items.filter(item => isGoalKind(item.kind) && item.scoringSide === scoringSide);
  const scored = Number(score.split('–')[scoringSide === 'home' ? 0 : 1]);
  return (
    goals.length < scored || !goals.some(one => one.who === who || Math.abs(one.min - min) <= 1)
  );
};

/** What a goal means, told from the scoring side's lead before it. */
const goalPhrase = (lead: number, isFirst: boolean): string => {
  if (isFirst) return 'Opens the scoring.';
  if (lead === -1) return 'Back level!';
  if (lead < -1) return 'Pulls one back.';
  if (lead === 0) return 'Takes the lead!';
  return lead >= 2 ? 'Makes it comfortable.' : 'Extends the lead.';
};

const TALLY_PHRASES: Readonly<Record<number, string>> = {
  2: ' His second of the game.',
  3: ' A hat-trick!',
};

type Names = Readonly<Record<Side, string>>;

const scoreLine = (names: Names, { home, away }: Record<Side, number>): string =>
  `${names.home} ${home}–${away} ${names.away}`;

const byMinute = (a: MatchMark, b: MatchMark): number =>
  a.min - b.min || (a.extra ?? 0) - (b.extra ?? 0);

const itemOf = (event: MatchMark): Omit<TimelineItem, 'text'> => {
  const { kind, side, name, min, extra = 0 } = event;
  const [icon, title] = TIMELINE_ICONS[kind] ?? ['•', 'Event'];
  return {
    key: `${kind}:${side}:${name}:${min}:${extra || 0}`,
    kind,
    order: min + (extra || 0) / 100,
    icon,
    title,
    min,
    minText: minuteMark(event),
    side,
    who: name,
  };
};

/** Tells the goals and cards in order, with the score as it stood after each. */
const tellEvents = (events: readonly MatchMark[], names: Names): TimelineItem[] => {
  const goals = { home: 0, away: 0 };
  const tallies = new Map<string, number>();
  return events.map(event => {
    const { kind, side, name } = event;
    const item = itemOf(event);
    const player = `${name} (${names[side]})`;
    if (!isGoalKind(kind)) return { ...item, text: `${player} is shown a ${kind} card.` };
    const scoringSide = creditedSide(event);
    const lead = goals[scoringSide] - goals[otherSide(scoringSide)];
    goals[scoringSide]++;
    const phrase = goalPhrase(lead, goals.home + goals.away === 1);
    const tally = kind === 'og' ? 0 : (tallies.get(name) ?? 0) + 1;
    if (tally) tallies.set(name, tally);
    return {
      ...item,
      scoringSide,
      score: `${goals.home}–${goals.away}`,
      text: `${player} ${GOAL_VERBS[kind]}. ${phrase}${TALLY_PHRASES[tally] ?? ''} ${scoreLine(names, goals)}.`,
    };
  });
};

/** As the goals tell it. An older match's goals are no longer known: then only the match itself can say. */
const halfTimeScore = (
  match: Match,
  events: readonly MatchMark[],
): Partial<Record<Side, number | null>> => {
  const goals = events.filter(({ kind }) => isGoalKind(kind));
  const end = isFinished(match) ? fullTimeScore(match) : null;
  if (end && goals.length < end.h + end.a) return match.score?.halfTime ?? {};
  const scoredBy = (side: Side): number =>
    goals.filter(goal => goal.min <= HALF && creditedSide(goal) === side).length;
  return { home: scoredBy('home'), away: scoredBy('away') };
};

const halfTimeItem = (match: Match, events: readonly MatchMark[], names: Names): TimelineItem => {
  const { home = null, away = null } = halfTimeScore(match, events);
  const score =
    home === null || away === null ? '' : `${scoreLine(names, { home, away })} at the break. `;
  return {
    key: 'ht',
    kind: 'halftime',
    order: HALF_TIME_ORDER,
    icon: '⏸',
    title: 'Half-time',
    text: `${score}The players head to the dressing rooms.`,
    min: HALF,
  };
};

const fullTimeItem = (match: Match, names: Names): TimelineItem => {
  const score = fullTimeScore(match);
  return {
    key: 'ft',
    kind: 'fulltime',
    order: FULL_TIME_ORDER,
    icon: '🏁',
    title: 'Full time',
    text: score
      ? `${scoreLine(names, { home: score.h, away: score.a })}.`
      : `${names.home} ${names.away}.`,
    min: FULL,
  };
};

/** An abandoned match has begun; one that was awarded or called off may never have. */
const hasBegun = (match: Match, events: readonly MatchMark[]): boolean => {
  if (isLive(match, pageNow()) || isFinished(match)) return true;
  if (!statusNews(match)) return false;
  const wasPlayed = events.length > 0 || Number(match.minute) > 0;
  return wasPlayed || (match.status !== 'AWARDED' && fullTimeScore(match) !== null);
};

/** The story of a match so far, the newest entry first; empty before kick-off. */
export const buildMatchTimeline = (
  match: Match | null | undefined,
  events?: readonly MatchMark[] | null,
): TimelineItem[] => {
  if (!match || !hasBegun(match, events ?? [])) return [];
  const names = { home: teamShortName(match.homeTeam), away: teamShortName(match.awayTeam) };
  const marks = [...(events ?? [])].sort(byMinute);
  const items: TimelineItem[] = [
    {
      key: 'ko',
      kind: 'trovalo',
      order: KICK_OFF_ORDER,
      icon: '🟢',
      title: 'Kick-off',
      text: `${names.home} v ${names.away} is under way.`,
      min: 0,
    },
    ...tellEvents(marks, names),
  ];
  const isPastHalf =
    isFinished(match) ||
    Number(match.minute) > HALF ||
    match.status === 'PAUSED' ||
    match.status === 'HALFTIME' ||
    marks.some(({ min }) => min > HALF);
  if (isPastHalf) items.push(halfTimeItem(match, marks, names));
  if (isFinished(match)) items.push(fullTimeItem(match, names));
  return items.sort((a, b) => a.order - b.order).reverse();
};

import type { CommentaryLine } from '../../domain/clubs/footballRecords';
import { foldTeamName } from '../../domain/match/foldTeamName';
import type { Match, MatchMark, Side } from '../../domain/match/match';
import { assistFromText } from '../replay/assist';
import { buildMatchTimeline, isGoalKind, KICK_OFF_ORDER, type TimelineItem } from '../timeline';
import { classifyCommentary, type FeedTier } from './commentaryKinds';
import { parseFeedMinute } from './feedMinute';
import { sideGuesser } from './guessSide';

/** One entry of the live feed, from the timeline or from the commentary. */
export interface FeedItem {
  key: string;
  kind: string;
  tier: FeedTier;
  icon: string;
  title: string;
  text: string;
  side: Side | null;
  min: number | null;
  minText: string;
  /** The player; in a substitution the one who comes on, and `who2` the one who goes off. */
  who: string | null;
  who2?: string;
  assist?: string;
  score?: string | null;
  order: number;
  /** Place of the line in the commentary, counted from 1. */
  seq?: number;
  /** The timeline's own entry, from which a replay is made. */
  raw?: TimelineItem;
}

/** Phases of play, goals and cards, which the timeline tells better. */
const PHASE_LINE =
  /(?:first|second) half (?:begins|ends)|(?:half|full)[- ]?time|match ends|kick[- ]?off|lineups? (?:are )?announced|extra time|penalty shootout begins/i;
const GOAL_LINE = /^goal\b|goal!|own goal|penalty - scored|converts the penalty/i;
const CARD_LINE = /yellow card|red card|second yellow/i;
const ASSISTED = /assisted by/i;
const REPLACES = /([^.,]*) replaces (.*?)(?: because| due|\.|$)/i;

const TIERS: Readonly<Record<TimelineItem['kind'], FeedTier>> = {
  goal: 'major',
  pen: 'major',
  og: 'major',
  red: 'major',
  yellow: 'key',
  trovalo: 'phase',
  halftime: 'phase',
  fulltime: 'phase',
};

/** A line without a minute comes right after the line before it. */
const NEXT = 0.001;

const hashOf = (text: string): string => {
  let hash = 5381;
  for (let place = 0; place < text.length; place++) {
    hash = (Math.imul(hash, 33) + text.charCodeAt(place)) >>> 0;
  }
  return hash.toString(36);
};

const fromTimeline = (item: TimelineItem): FeedItem => {
  const { key, kind, icon, title, text, min, order, score = null } = item;
  return {
    key,
    kind,
    icon,
    title,
    text,
    min,
    order,
    score,
    tier: TIERS[kind],
    side: item.scoringSide ?? item.side ?? null,
    minText: item.minText ?? `${min}'`,
    who: item.who ?? null,
    raw: item,
  };
};

const isNear = (item: Pick<FeedItem, 'min'>, min: number): boolean =>
  Math.abs((item.min ?? Number.NaN) - min) <= 1;

/**
 * The goal that a line with an assist is about: the one whose scorer it names, else the nearest in time that
 * has no assist yet.
 */
const assistedGoal = (
  goals: readonly FeedItem[],
  text: string,
  { min, extra }: { min: number; extra: number },
): FeedItem | undefined => {
  const order = min + extra / 100;
  const near = goals
    .filter(goal => goal.kind !== 'og' && isNear(goal, min))
    .sort((a, b) => Math.abs(a.order - order) - Math.abs(b.order - order) || b.order - a.order);
  const words = foldTeamName(text.split(ASSISTED)[0]).split(' ');
  const named = near.filter(({ who }) => words.includes(foldTeamName(who).split(' ').at(-1)!));
  return (named.length ? named : near).find(goal => !goal.assist);
};

/** Whether the timeline already has this goal or card. */
const isTold = (text: string, min: number | undefined, told: readonly FeedItem[]): boolean => {
  const isGoal = GOAL_LINE.test(text);
  const isCard = CARD_LINE.test(text);
  if (isGoal && !isCard && ASSISTED.test(text)) return true;
  if (min === undefined || !(isGoal || isCard)) return false;
  return told.some(
    item => isNear(item, min) && (isGoalKind(item.kind) ? isGoal : isCard && item.raw?.side),
  );
};

const substituted = (text: string): Pick<FeedItem, 'who' | 'who2'> => {
  const [, on, off] = REPLACES.exec(text) ?? [];
  return on === undefined ? { who: null } : { who: on.trim(), who2: off?.trim() };
};

/**
 * The timeline and the commentary as one feed, the newest entry first. Empty before kick-off. The work
 * grows with the number of lines.
 */
export const mergeFeed = (
  match: Match | null | undefined,
  events?: readonly MatchMark[] | null,
  commentary?: readonly CommentaryLine[] | null,
): FeedItem[] => {
  const timeline = buildMatchTimeline(match, events);
  if (!match || !timeline.length) return [];
  const told = timeline.reverse().map(fromTimeline);
  const goals = told.filter(({ kind }) => isGoalKind(kind));
  const sideOf = sideGuesser(match);
  const items = [...told];
  let last = KICK_OFF_ORDER;

  for (const [place, line] of (commentary ?? []).entries()) {
    const text = line?.text?.trim();
    if (!text) continue;
    const at = parseFeedMinute(line.min);
    const assist = assistFromText(text);
    if (assist && at) {
      const goal = assistedGoal(goals, text, at);
      if (goal) goal.assist = assist;
    }
    if (PHASE_LINE.test(text) && !/^substitution/i.test(text)) continue;
    if (/^assisted by/i.test(text) || isTold(text, at?.min, told)) continue;
    const type = classifyCommentary(text, line.type);
    if (type.kind === 'info' && GOAL_LINE.test(text)) continue;
    if (at) last = at.min + at.extra / 100;
    items.push({
      ...type,
      key: `p:${at ? `${at.min}.${at.extra}` : 'x'}:${hashOf(text)}`,
      text,
      side: sideOf(text, line.team),
      min: at?.min ?? null,
      minText: line.min ?? '',
      who: null,
      ...(type.kind === 'sub' ? substituted(text) : {}),
      order: at ? last : last + NEXT,
      seq: place + 1,
    });
  }

  const byKey = new Map<string, FeedItem>();
  for (const item of items.sort((a, b) => a.order - b.order || (a.seq ?? 0) - (b.seq ?? 0))) {
    if (!byKey.has(item.key)) byKey.set(item.key, item);
  }
  return [...byKey.values()].reverse();
};

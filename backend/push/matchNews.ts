import { MAX_BODY } from '../../src/domain/alerts/pushPayload';
import { MINUTE_MS } from '../../src/domain/base/time';
import { toList } from '../../src/domain/base/toList';
import type { MatchDetail } from '../../src/domain/clubs/footballRecords';
import { describeLiveEvent } from '../../src/domain/match/describeLiveEvent';
import { diffLiveMatches, type LiveSnapshots } from '../../src/domain/match/diffLiveMatches';
import { type LiveEvent, liveSnapshot, nthGoal } from '../../src/domain/match/liveEvents';
import {
  type Match,
  type MatchMark,
  otherSide,
  SIDES,
  type Side,
} from '../../src/domain/match/match';
import { SCHEDULED_STATUSES, scorerMarks } from '../../src/domain/match/matchStates';
import type { Database } from '../database/database';
import { scorerPhoto } from './scorerPhoto';

/** Goes through the live list after each tick, and answers what is ready to be told. */
type MatchNews = (matches: readonly Match[], now: number) => LiveEvent[];

/** How long the score may be ahead of the scorer's name. */
const NAME_WAIT_MS = 15_000;
/** Whatever happened while nobody looked for longer than this is old news. */
const LONGEST_PAUSE_MS = 5 * MINUTE_MS;

/** The figures of the line at full time, and what they are called there. */
const FIGURES = [
  ['Possession', 'Possession'],
  ['Total shots', 'Shots'],
  ['Shots on target', 'On target'],
] as const;

type Card = MatchMark & { kind: 'yellow' | 'red' };
const isCard = (mark: MatchMark): mark is Card => mark.kind === 'yellow' || mark.kind === 'red';

/** Rather no figures than half of them. */
const fits = (event: LiveEvent): boolean => {
  const { title, line, sub } = describeLiveEvent(event);
  return [title, line, sub].join(' · ').length <= MAX_BODY;
};

/** One side's goals: "Saka 12' 70', Rice 33'". */
const scorersOf = (goals: readonly MatchMark[], side: Side): string =>
  scorerMarks(goals, side)
    .map(({ name, marks }) => `${name} ${marks.join(' ')}`)
    .join(', ');

export const createMatchNews = (database: Database): MatchNews => {
  let last: { at: number; matches: LiveSnapshots; cards: ReadonlySet<string> } | null = null;
  let waiting: { event: LiveEvent; since: number }[] = [];

  const marksOf = (match: Match, list: 'goals' | 'timeline'): MatchMark[] =>
    toList(database.read(`cache_v2/events/data/${match.id}/${list}`));

  const cardsOf = (match: Match): LiveEvent[] =>
    marksOf(match, 'timeline')
      .filter(isCard)
      .map(({ kind, side, name, min }) => ({
        type: 'card',
        key: `card:${match.id}:${kind}:${side}:${min}`,
        match,
        card: { kind, side, name, min },
      }));

  const statsLine = (match: Match): string => {
    const stats = toList<NonNullable<MatchDetail['stats']>[number]>(
      database.read(`cache_v2/events/detail/${match.id}/stats`),
    );
    return FIGURES.flatMap(([label, name]) => {
      const row = stats.find(figure => figure.label === label);
      return row ? [`${name} ${row.home}–${row.away}`] : [];
    }).join(' · ');
  };

  /** The event with all that is known of it, and whether that is everything. */
  const told = (event: LiveEvent): { event: LiveEvent; isWhole: boolean } => {
    const { type, match, side } = event;
    const { h, a } = liveSnapshot(match);
    if (type === 'goal' && side) {
      const goal = nthGoal(marksOf(match, 'goals'), side, side === 'home' ? h : a);
      if (!goal) return { event, isWhole: false };
      const { name: player, kind, min } = goal;
      const team = match[`${kind === 'og' ? otherSide(side) : side}Team`];
      const photo = scorerPhoto(database, team, player);
      return { event: { ...event, player, kind, min, photo }, isWhole: true };
    }
    if (type !== 'halftime' && type !== 'fulltime') return { event, isWhole: true };
    const goals = marksOf(match, 'goals');
    const scorers = SIDES.map(one => scorersOf(goals, one))
      .filter(Boolean)
      .join(' – ');
    const news = { ...event, scorers };
    const withFigures = { ...news, statsLine: type === 'fulltime' ? statsLine(match) : '' };
    return {
      event: fits(withFigures) ? withFigures : news,
      isWhole: goals.length >= h + a,
    };
  };

  return (matches, now) => {
    const known = last && now - last.at <= LONGEST_PAUSE_MS ? last : null;
    const { events, next } = diffLiveMatches(known?.matches, matches);
    const cards = matches
      .filter(({ status }) => !SCHEDULED_STATUSES.includes(status))
      .flatMap(cardsOf);
    const newCards = cards.filter(({ key }) => known && !known.cards.has(key));
    last = { at: now, matches: next, cards: new Set(cards.map(({ key }) => key)) };

    // A goal that was taken back before it was told never happened.
    const takenBack = events
      .filter(({ type }) => type === 'correction')
      .map(({ match }) => match.id);
    const stands = ({ type, match }: LiveEvent): boolean =>
      type !== 'goal' || !takenBack.includes(match.id);
    const all = [
      ...waiting.filter(({ event }) => known && stands(event)),
      ...[...events, ...newCards].map(event => ({ event, since: now })),
    ].map(({ event, since }) => ({ ...told(event), since }));
    const isReady = ({ isWhole, since }: (typeof all)[number]): boolean =>
      isWhole || now - since >= NAME_WAIT_MS;
    waiting = all.filter(one => !isReady(one));
    return all.filter(isReady).map(({ event }) => event);
  };
};

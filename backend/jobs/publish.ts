import { DAY_MS, HOUR_MS, MINUTE_MS, WEEK_MS } from '../../src/domain/base/time';
import { fullTimeScore } from '../../src/domain/match/matchStates';
import { breathe } from '../base/breathe';
import type { Database } from '../database/database';
import { QUALIFIERS } from '../football/clubs';
import type { Fixture } from '../football/fixture';
import {
  clubNodes,
  detailNode,
  eventsNode,
  fixturesNode,
  isFinished,
  liveFeedNodes,
  liveNode,
  matchNodes,
  type Nodes,
  newsNode,
  type SeasonView,
  tableNodes,
} from '../football/nodes';
import { writeNodes } from './writeNodes';

const COVERED_MS = WEEK_MS;

/** Leagues that are played here. */
const PLAYED = [2021, 2014, 2001, 2002, 2019, 9001, 9004, 9005, QUALIFIERS];
/** Nothing is known of their matches. One league more is never asked for at all. */
const SILENT = [2003, 2017, 9002, 9003, 9016];
/** The live source answers for this one of them, and has nothing to tell. */
const UNLISTED = 2003;
/** No live source carries this one, so it is read much less often than the others. */
const SLOW = 2146;
const SLOW_MS = 40 * HOUR_MS;
/** A tournament in progress is shown so long before and after today. */
const SHOWN_MS = 60 * DAY_MS;

/** Details end some hours after the match; after that, one last look takes them away. */
const WATCHED_BEFORE_MS = HOUR_MS;
const WATCHED_AFTER_MS = 9 * HOUR_MS;

/** Records that are made when their turn comes. */
type Part = () => Nodes;

/** Matches that are looked at in one go. */
const PORTION = 12;

const perMatch = (fixtures: readonly Fixture[], nodesOf: (fixture: Fixture) => Nodes): Part[] =>
  Array.from({ length: Math.ceil(fixtures.length / PORTION) }, (_, place) => {
    const portion = fixtures.slice(place * PORTION, (place + 1) * PORTION);
    return () => Object.assign({}, ...portion.map(nodesOf));
  });

/** Brings the football data of the database to the present. */
interface Publisher {
  /** Answers the matches that have ended since the last time. */
  publish(now: number): Promise<Fixture[]>;
}

export const createPublisher = (database: Database, view: SeasonView): Publisher => {
  const over = new Set<number>();
  const shown = new Map<number, string>();
  let last = 0;

  const isNew = (unit: number, now: number): boolean =>
    Math.floor(now / unit) !== Math.floor(last / unit);

  /** Status and score of all matches of a league in one text: its fixtures change with it. */
  const stateOf = (leagueId: number, now: number): string =>
    view.fixtures
      .filter(fixture => fixture.leagueId === leagueId)
      .map(fixture => {
        const match = view.matchRecord(fixture, now);
        const { h = '', a = '' } = fullTimeScore(match) ?? {};
        return `${fixture.id}${match.status}${h}-${a}`;
      })
      .join();

  /** Once an hour also leagues without news get a new time, so that nobody takes the server for dead. */
  const fixtureLists = (now: number): Nodes => {
    const isDue = isNew(HOUR_MS, now);
    const nodes: Nodes = {};
    for (const leagueId of PLAYED) {
      const state = stateOf(leagueId, now);
      if (!isDue && state === shown.get(leagueId)) continue;
      shown.set(leagueId, state);
      Object.assign(nodes, fixturesNode(view, leagueId, now));
    }
    if (!isDue) return nodes;
    const slowAt = Number(database.read(`cache_v2/fixtures/${SLOW}/ts`));
    for (const leagueId of now - slowAt > SLOW_MS ? [...SILENT, SLOW] : SILENT) {
      nodes[`fixtures/${leagueId}`] = {};
    }
    return nodes;
  };

  const runningMatches = (now: number): Nodes => {
    const nodes: Nodes = {};
    for (const fixture of view.fixtures) {
      const played = now - fixture.kickOff;
      if (played < -WATCHED_BEFORE_MS || played > WATCHED_AFTER_MS) continue;
      Object.assign(nodes, eventsNode(view, fixture, now));
      if (isNew(MINUTE_MS, now)) Object.assign(nodes, detailNode(view, fixture, now));
    }
    return nodes;
  };

  /** Everything that changes from day to day, if at all. */
  const daily = (now: number): Part[] => [
    () => ({ [`seasons/${QUALIFIERS}`]: { start: now - SHOWN_MS, end: now + SHOWN_MS } }),
    ...PLAYED.map(leagueId => () => clubNodes(view, leagueId, now)),
    // What a stopped server left behind goes, too.
    ...perMatch(view.fixtures, fixture => ({
      ...eventsNode(view, fixture, now),
      ...detailNode(view, fixture, now),
    })),
  ];

  /** Texts and figures about the matches of these days. */
  const covered = (now: number): Part[] =>
    perMatch(
      view.fixtures.filter(({ kickOff }) => kickOff > now - COVERED_MS),
      fixture => matchNodes(view, fixture, now),
    );

  /** What a result changes besides its match. */
  const tables = (now: number, ended: readonly Fixture[]): Nodes => {
    const leagues = new Set(ended.map(({ leagueId }) => leagueId));
    const clubs = new Set(ended.flatMap(({ home, away }) => [home, away]));
    return Object.assign(
      {},
      ...[...leagues].map(leagueId => tableNodes(view, leagueId, now)),
      ...[...clubs].map(id => newsNode(view, view.football.club(id), now)),
    );
  };

  return {
    publish: async now => {
      const ended = view.fixtures.filter(
        fixture => !over.has(fixture.id) && isFinished(view, fixture, now),
      );
      // All parts of one moment go out together: the live list never contradicts the fixtures.
      const nodes = {
        ...liveNode(view, now),
        ...fixtureLists(now),
        ...runningMatches(now),
        ...tables(now, ended),
        ...Object.assign({}, ...ended.map(fixture => matchNodes(view, fixture, now))),
        ...(isNew(MINUTE_MS, now) ? liveFeedNodes(view, [...PLAYED, UNLISTED, SLOW], now) : {}),
      };
      const isDue = (place: string): boolean =>
        (place === 'live' && isNew(MINUTE_MS, now)) ||
        (place.startsWith('fixtures/') && isNew(HOUR_MS, now));
      await writeNodes(database, nodes, now, isDue);
      // Nobody waits for the rest, so it leaves room for whoever calls in the meantime.
      const rest = [
        ...(isNew(HOUR_MS, now) ? covered(now) : []),
        ...(isNew(DAY_MS, now) ? daily(now) : []),
      ];
      for (const part of rest) {
        await breathe();
        await writeNodes(database, part(), now, () => false);
      }
      for (const { id } of ended) over.add(id);
      last = now;
      return ended;
    },
  };
};

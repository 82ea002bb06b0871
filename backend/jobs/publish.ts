import { DAY_MS, HOUR_MS, MINUTE_MS, WEEK_MS } from '../../src/domain/base/time';
import { fullTimeScore } from '../../src/domain/match/matchStates';
import { breathe } from '../base/breathe';
import type { Database } from '../database/database';
import { CLUBS, QUALIFIERS } from '../football/clubs';
import type { Fixture } from '../football/fixture';
import {
  clubNodes,
  detailNode,
  eventsNode,
  fixturesNode,
  forgottenNodes,
  liveFeedNodes,
  liveNode,
  matchNodes,
  type Nodes,
  newsNode,
  type SeasonView,
  tableNodes,
} from '../football/nodes';
import { titlesAt } from '../football/records/titles';
import { isOver } from '../football/state';
import { writeNodes } from './writeNodes';

/** Previews come a day before a match. */
const SOON_MS = 25 * HOUR_MS;
/** How long before and after a match its texts and figures are kept up to date, and when they go. */
const AHEAD_MS = 14 * DAY_MS;
const COVERED_MS = WEEK_MS;
const KEPT_MS = 30 * DAY_MS;

/** The live source answers for this league, though no match is known, and has nothing to tell. */
const UNLISTED = 2015;
/** No live source carries this one, so it is read much less often than the others. */
const SLOW = 2146;
const SLOW_MS = 40 * HOUR_MS;
/** How far before and after today a tournament in progress is shown. */
const SHOWN_MS = 60 * DAY_MS;

/** Details end some hours after the match; after that, one last look takes them away. */
const WATCHED_BEFORE_MS = HOUR_MS;
const WATCHED_AFTER_MS = 9 * HOUR_MS;
/** After this long, nothing that is said about a match changes. */
const SETTLED_MS = 2 * DAY_MS;

/** Up to when the football data is complete, and everything that follows from it. */
const PUBLISHED = 'server_private/season/published';

/** Records that are made only when their turn comes. */
type Part = () => Nodes;

/** Matches that are looked at in one go. */
const PORTION = 12;

const perMatch = (fixtures: readonly Fixture[], nodesOf: (fixture: Fixture) => Nodes): Part[] =>
  Array.from({ length: Math.ceil(fixtures.length / PORTION) }, (_, place) => {
    const portion = fixtures.slice(place * PORTION, (place + 1) * PORTION);
    return () => Object.assign({}, ...portion.map(nodesOf));
  });

/** Brings the football data in the database up to date. */
interface Publisher {
  /** Answers the matches that have ended since the last time. */
  publish(now: number): Promise<Fixture[]>;
}

export const createPublisher = (database: Database, view: SeasonView): Publisher => {
  const { football, fixtures } = view;
  const shown = new Map<number, string>();
  /** 0 until the first time after a start, when everything is compared with what is stored. */
  let last = 0;

  const isNew = (unit: number, now: number): boolean =>
    Math.floor(now / unit) !== Math.floor(last / unit);
  const leagues = (): number[] => [...new Set(fixtures.map(({ leagueId }) => leagueId))];
  const between = (from: number, until: number): Fixture[] =>
    fixtures.filter(({ kickOff }) => kickOff >= from && kickOff <= until);

  /** The status and score of a league's current matches as one text: when it changes, so do the fixtures. */
  const stateOf = (leagueId: number, now: number): string =>
    fixtures
      .filter(
        fixture =>
          fixture.leagueId === leagueId &&
          ((fixture.kickOff > now - SETTLED_MS && fixture.kickOff < now + SETTLED_MS) ||
            fixture.putOff ||
            fixture.drawnAt),
      )
      .map(fixture => {
        const match = view.matchRecord(fixture, now);
        const { h = '', a = '' } = fullTimeScore(match) ?? {};
        const isKnown = (fixture.drawnAt ?? 0) <= now;
        return `${fixture.id}${match.status}${h}-${a}${isKnown ? match.utcDate : ''}`;
      })
      .join();

  /** The lists in which something has changed; once a day all are compared with what is stored. */
  const fixtureLists = (now: number, before: number): Nodes => {
    const nodes: Nodes = {};
    for (const leagueId of leagues()) {
      const state = stateOf(leagueId, now);
      if (!isNew(DAY_MS, now) && state === shown.get(leagueId)) continue;
      shown.set(leagueId, state);
      Object.assign(nodes, fixturesNode(view, leagueId, now, before));
    }
    return nodes;
  };

  /** Once an hour, even lists and tables without news get a new time, so that nobody thinks the server is dead. */
  const renewTimes = async (now: number): Promise<void> => {
    if (!isNew(HOUR_MS, now)) return;
    const times = ['fixtures', 'standings'].flatMap(area =>
      database.keys(`cache_v2/${area}`).map(leagueId => `cache_v2/${area}/${leagueId}/ts`),
    );
    const isDue = (path: string): boolean =>
      !path.includes(String(SLOW)) || now - Number(database.read(path)) > SLOW_MS;
    await database.writeAll(Object.fromEntries(times.filter(isDue).map(path => [path, now])));
  };

  const runningMatches = (now: number): Nodes => {
    const nodes: Nodes = {};
    for (const fixture of between(now - WATCHED_AFTER_MS, now + WATCHED_BEFORE_MS)) {
      Object.assign(nodes, eventsNode(view, fixture, now));
      if (isNew(MINUTE_MS, now)) Object.assign(nodes, detailNode(view, fixture, now));
    }
    return nodes;
  };

  /** Texts and figures. */
  const aboutMatches = (matches: readonly Fixture[], now: number): Part[] =>
    perMatch(matches, fixture => matchNodes(view, fixture, now));

  /** Everything that changes from day to day, if at all. This also removes what a stopped server left behind. */
  const daily = (now: number, before: number): Part[] => [
    () => ({ [`seasons/${QUALIFIERS}`]: { start: now - SHOWN_MS, end: now + SHOWN_MS } }),
    ...CLUBS.map(club => () => clubNodes(view, club, now)),
    ...perMatch(between(before - KEPT_MS, now), fixture => ({
      ...eventsNode(view, fixture, now),
      ...detailNode(view, fixture, now),
    })),
    ...aboutMatches(between(now - COVERED_MS, now + AHEAD_MS), now),
    ...perMatch(between(before - 2 * KEPT_MS, now - KEPT_MS), forgottenNodes),
  ];

  /** Leagues whose tables or scorers change after a match. The first round also ends the clubs' last season in cups. */
  const changedBy = ({ leagueId, round, home, away }: Fixture): number[] =>
    round === 1
      ? [leagueId, ...[home, away].flatMap(id => football.club(id).leagueIds)]
      : [leagueId];

  /** Everything that a result changes besides its match. */
  const tables = (now: number, ended: readonly Fixture[]): Nodes => {
    const changed = last ? new Set(ended.flatMap(changedBy)) : leagues();
    const clubs = new Set(last ? ended.flatMap(({ home, away }) => [home, away]) : []);
    // The match that ends a league need not be the champions' own.
    if (clubs.size) for (const { winner } of titlesAt(football, fixtures, now)) clubs.add(winner);
    return Object.assign(
      {},
      ...[...changed].map(leagueId => tableNodes(view, leagueId, now)),
      ...[...clubs].map(id => newsNode(view, football.club(id), now)),
    );
  };

  return {
    publish: async now => {
      // A clock that was ahead for a while has seen nothing yet of what is still to come.
      const before = Math.min(last || Number(database.read(PUBLISHED)), now);
      // If the server died now, its next start would see the same matches end once more.
      if (last) await database.write(PUBLISHED, last);
      const ended = fixtures.filter(
        fixture => isOver(football, fixture, now) && !isOver(football, fixture, before),
      );
      // All parts of one moment go out together: the live list never contradicts the fixtures.
      const nodes = {
        ...tables(now, ended),
        ...liveNode(view, now),
        ...fixtureLists(now, before),
        ...runningMatches(now),
        ...(isNew(MINUTE_MS, now) ? liveFeedNodes(view, [...leagues(), UNLISTED], now) : {}),
      };
      await writeNodes(database, nodes, now, place => place === 'live' && isNew(MINUTE_MS, now));
      await renewTimes(now);
      // Nobody waits for the rest, so it leaves room for whoever calls in the meantime.
      const rest = [
        ...(isNew(DAY_MS, now) ? daily(now, before) : aboutMatches(ended, now)),
        ...(isNew(HOUR_MS, now) ? aboutMatches(between(now, now + SOON_MS), now) : []),
      ];
      for (const part of rest) {
        await breathe();
        await writeNodes(database, part(), now, () => false);
      }
      last = now;
      return ended;
    },
  };
};

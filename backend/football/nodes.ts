import { DAY_MS, HOUR_MS, WEEK_MS } from '../../src/domain/base/time';
import { leagueById, leagueWeight } from '../../src/domain/match/leagues';
import { type Club, clubsOf } from './clubs';
import type { Fixture } from './fixture';
import type { Football } from './football';
import { detailRecord } from './records/detail';
import { eventsRecord } from './records/events';
import { FANTASY_LEAGUE, fantasyFigures } from './records/fantasy';
import { headToHeadOf } from './records/headToHead';
import { insightsOf } from './records/insights';
import type { Links } from './records/links';
import { liveFeedOf } from './records/liveFeed';
import type { MatchRecord } from './records/matches';
import { newsOf } from './records/news';
import { previewOf, recapOf } from './records/notes';
import { scorersOf } from './records/scorers';
import { standingsOf } from './records/standings';
import { starNodes } from './records/stars';
import { otherStadium, teamArtRecord, teamRecord } from './records/teams';
import { isOver } from './state';
import { clubVideos } from './videos/videos';

/** Records by their path below `cache_v2`; null where none belongs. */
export type Nodes = Record<string, object | null>;

export interface SeasonView {
  football: Football;
  links: Links;
  matchRecord: MatchRecord;
  fixtures: readonly Fixture[];
}

const LIVE_BEFORE_MS = 3 * HOUR_MS;
const LIVE_AFTER_MS = 6 * HOUR_MS;
const EVENTS_KEPT_MS = WEEK_MS;
const MEETINGS_BEFORE_MS = 14 * DAY_MS;
const PREVIEW_BEFORE_MS = DAY_MS;
/** The sources of statistics and texts follow only the bigger leagues. */
const COVERED_WEIGHT = 2;

/** Nobody sends this league's scorers, so the server counts them itself. */
const TALLIED_LEAGUE = 9001;

export const isFinished = ({ football }: SeasonView, fixture: Fixture, now: number): boolean =>
  isOver(football.script(fixture), fixture.kickOff, now);

const finishedOf = (view: SeasonView, leagueId: number, now: number): Fixture[] =>
  view.fixtures.filter(fixture => fixture.leagueId === leagueId && isFinished(view, fixture, now));

export const liveNode = ({ fixtures, matchRecord }: SeasonView, now: number): Nodes => ({
  live: {
    matches: fixtures
      .filter(({ kickOff }) => kickOff - LIVE_BEFORE_MS <= now && now <= kickOff + LIVE_AFTER_MS)
      .sort((a, b) => a.kickOff - b.kickOff || a.id - b.id)
      .map(fixture => matchRecord(fixture, now)),
  },
});

/** The fixtures of a league. The running minute belongs to the live list alone. */
export const fixturesNode = (view: SeasonView, leagueId: number, now: number): Nodes => ({
  [`fixtures/${leagueId}`]: {
    data: view.fixtures
      .filter(fixture => fixture.leagueId === leagueId)
      .map(fixture => {
        const { minute, ...match } = view.matchRecord(fixture, now);
        return match;
      }),
  },
});

/** Open pages watch all events at once, so old ones are taken away. */
export const eventsNode = ({ football }: SeasonView, fixture: Fixture, now: number): Nodes => {
  const played = now - fixture.kickOff;
  return {
    [`events/data/${fixture.id}`]:
      played > EVENTS_KEPT_MS ? null : eventsRecord(football.script(fixture), played),
  };
};

export const detailNode = (view: SeasonView, fixture: Fixture, now: number): Nodes => ({
  [`events/detail/${fixture.id}`]: detailRecord(view.football, fixture, now, view.links),
});

/** How the live feeds of these leagues are doing. */
export const liveFeedNodes = (
  { fixtures }: SeasonView,
  leagues: readonly number[],
  now: number,
): Nodes =>
  Object.fromEntries(
    leagues.map(leagueId => [`meta/livefeed/${leagueId}`, liveFeedOf(leagueId, fixtures, now)]),
  );

/** What is written about a match before and after it. */
export const matchNodes = (view: SeasonView, fixture: Fixture, now: number): Nodes => {
  const { football } = view;
  const { id, leagueId, kickOff } = fixture;
  const ahead = kickOff - now;
  const nodes: Nodes = {};
  if (football.script(fixture).plan.fixed) return nodes;
  if (ahead <= MEETINGS_BEFORE_MS) {
    const isKnown = leagueById(leagueId)?.source === 'fd';
    nodes[`h2h/${id}`] = isKnown ? headToHeadOf(football, fixture) : { empty: true };
  }
  if (leagueWeight(leagueId) < COVERED_WEIGHT || ahead > PREVIEW_BEFORE_MS) return nodes;
  if (!isFinished(view, fixture, now))
    return { ...nodes, [`ai/${id}`]: previewOf(football, fixture) };
  return {
    ...nodes,
    [`ai/${id}`]: recapOf(football, fixture),
    [`sdetail/${id}`]: { final: true, ...insightsOf(football.script(fixture)) },
  };
};

const tallyNode = (football: Football, finished: readonly Fixture[]): Nodes => {
  const rows = scorersOf(football, TALLIED_LEAGUE, finished, true).filter(({ goals }) => goals > 0);
  return {
    [`scorersTally/${TALLIED_LEAGUE}`]: {
      since: Math.min(...finished.map(({ kickOff }) => kickOff)),
      rows: Object.fromEntries(
        rows.map(({ playerId, name, teamId, teamName, goals, penalties }) => [
          playerId,
          { name, teamId, teamName, goals, penalties },
        ]),
      ),
    },
  };
};

/** The players' figures in the fantasy game. */
export const fantasyNode = (view: SeasonView, now: number): Nodes => ({
  fplstats: {
    data: fantasyFigures(view.football, finishedOf(view, FANTASY_LEAGUE, now), now, view.links),
  },
});

/** Table, scorers and cover players of a league after its finished matches. */
export const tableNodes = (view: SeasonView, leagueId: number, now: number): Nodes => {
  const { football, links } = view;
  const finished = finishedOf(view, leagueId, now);
  const table = standingsOf(football, leagueId, finished, links);
  const scorers = scorersOf(football, leagueId, finished);
  const atHome = clubsOf(leagueId).filter(club => club.leagueIds[0] === leagueId);
  return {
    ...(table.length ? { [`standings/${leagueId}`]: { data: table } } : {}),
    ...(leagueId === TALLIED_LEAGUE
      ? tallyNode(football, finished)
      : { [`scorers/${leagueId}`]: { data: scorers } }),
    ...(leagueId === FANTASY_LEAGUE ? fantasyNode(view, now) : {}),
    ...Object.assign({}, ...atHome.map(club => starNodes(football, club, scorers, now, links))),
  };
};

export const newsNode = (view: SeasonView, club: Club, now: number): Nodes => ({
  [`news/${club.id}`]: { items: newsOf(view, club, now) },
});

/** What a club shows on its own channel. */
export const videosNode = ({ football }: SeasonView, club: Club, now: number): Nodes => {
  const items = clubVideos(football, club, now);
  return { [`videos/${club.id}`]: items ? { items } : { miss: true } };
};

/** Everything about the clubs that changes from day to day, if at all. */
export const clubNodes = (view: SeasonView, leagueId: number, now: number): Nodes => {
  const { football, links } = view;
  return Object.fromEntries(
    clubsOf(leagueId)
      .filter(club => club.leagueIds[0] === leagueId)
      .flatMap(club => [
        [`teams/${club.id}`, teamRecord(football, club, links)],
        [`teamart/${club.id}`, teamArtRecord(club, links)],
        [`wdart/${club.id}`, otherStadium(club, links)],
        ...Object.entries({ ...videosNode(view, club, now), ...newsNode(view, club, now) }),
      ]),
  );
};

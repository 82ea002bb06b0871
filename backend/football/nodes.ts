import { DAY_MS, HOUR_MS, WEEK_MS } from '../../src/domain/base/time';
import { leagueById, leagueWeight } from '../../src/domain/match/leagues';
import { CLUBS, type Club } from './clubs';
import { dateOf, type Fixture, isDrawn } from './fixture';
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
import type { Tally, TallyOf } from './records/tally';
import { otherStadium, teamArtRecord, teamRecord } from './records/teams';
import { isOn, isOver } from './state';
import { clubVideos } from './videos/videos';

/** Records by their path below `cache_v2`; null where there should be none. */
export type Nodes = Record<string, object | null>;

export interface SeasonView {
  football: Football;
  links: Links;
  matchRecord: MatchRecord;
  tallyOf: TallyOf;
  /** All seasons, including matches that nobody knows of yet. */
  fixtures: readonly Fixture[];
}

const LIVE_BEFORE_MS = 3 * HOUR_MS;
const LIVE_AFTER_MS = 6 * HOUR_MS;
const EVENTS_KEPT_MS = WEEK_MS;
const MEETINGS_BEFORE_MS = 14 * DAY_MS;
const PREVIEW_BEFORE_MS = DAY_MS;
/** How long the end of a season is still listed in the next one. */
const LAST_SEASON_MS = 60 * DAY_MS;
/** The sources of statistics and texts cover only the bigger leagues. */
const COVERED_WEIGHT = 2;

/** No source has this league's scorers, so the server counts them itself. */
const TALLIED_LEAGUE = 9001;

/**
 * The matches that a league lists: a whole season, and how the last one ended. After a pause, that includes everything
 * since the list was `seen`, or picks would wait for their results for ever.
 */
const listed = (
  { fixtures }: SeasonView,
  leagueId: number,
  now: number,
  seen: number,
): Fixture[] => {
  const own = fixtures.filter(fixture => fixture.leagueId === leagueId && isDrawn(fixture, now));
  const latest = Math.max(...own.map(({ season }) => season));
  return own.filter(({ season, kickOff }) => season === latest || kickOff > seen - LAST_SEASON_MS);
};

/** The latest season that a league has begun; 0 before its first one. */
const begunSeason = ({ fixtures }: SeasonView, leagueId: number, now: number): number =>
  Math.max(
    0,
    ...fixtures
      .filter(fixture => fixture.leagueId === leagueId && fixture.kickOff <= now)
      .map(({ season }) => season),
  );

/** The matches of the season that a league's table is about: the last one, until the next one begins. */
const seasonOf = (view: SeasonView, leagueId: number, now: number): Fixture[] => {
  const own = view.fixtures.filter(fixture => fixture.leagueId === leagueId);
  const current = begunSeason(view, leagueId, now) || own[0]?.season;
  return own.filter(({ season }) => season === current);
};

const tallied = (view: SeasonView, season: readonly Fixture[], now: number): Tally =>
  view.tallyOf(season.filter(fixture => isOver(view.football, fixture, now)));

export const liveNode = ({ fixtures, matchRecord }: SeasonView, now: number): Nodes => ({
  live: {
    matches: fixtures
      .map(fixture => ({ fixture, date: dateOf(fixture, now) }))
      .filter(({ date }) => date - LIVE_BEFORE_MS <= now && now <= date + LIVE_AFTER_MS)
      .sort((a, b) => a.date - b.date || a.fixture.id - b.fixture.id)
      .map(({ fixture }) => matchRecord(fixture, now)),
  },
});

/** The fixtures of a league. Only the live list has the running minute. */
export const fixturesNode = (
  view: SeasonView,
  leagueId: number,
  now: number,
  seen: number,
): Nodes => ({
  [`fixtures/${leagueId}`]: {
    data: listed(view, leagueId, now, seen).map(fixture => {
      const { minute, ...match } = view.matchRecord(fixture, now);
      return match;
    }),
  },
});

/** Open pages watch all events at once, so old ones are taken away. */
export const eventsNode = ({ football }: SeasonView, fixture: Fixture, now: number): Nodes => {
  const played = now - fixture.kickOff;
  const isKept = played >= 0 && played <= EVENTS_KEPT_MS && isOn(fixture, now);
  return {
    [`events/data/${fixture.id}`]: isKept ? eventsRecord(football.script(fixture), played) : null,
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
  const { football, fixtures } = view;
  const { id, leagueId, kickOff } = fixture;
  const ahead = kickOff - now;
  if (ahead > MEETINGS_BEFORE_MS || !isDrawn(fixture, now) || !isOn(fixture, now)) return {};
  const isKnown = leagueById(leagueId)?.source === 'fd';
  const nodes: Nodes = {
    [`h2h/${id}`]: isKnown ? headToHeadOf(football, fixtures, fixture, now) : { empty: true },
  };
  if (leagueWeight(leagueId) < COVERED_WEIGHT || ahead > PREVIEW_BEFORE_MS) return nodes;
  if (!isOver(football, fixture, now)) {
    return { ...nodes, [`ai/${id}`]: previewOf(football, fixtures, fixture, now) };
  }
  return {
    ...nodes,
    [`ai/${id}`]: recapOf(football, fixture),
    [`sdetail/${id}`]: { final: true, ...insightsOf(football.script(fixture)) },
  };
};

/** Removes everything that was written about a match. */
export const forgottenNodes = ({ id }: Fixture): Nodes => ({
  [`h2h/${id}`]: null,
  [`ai/${id}`]: null,
  [`sdetail/${id}`]: null,
});

const tallyNode = (football: Football, season: readonly Fixture[], tally: Tally): Nodes => {
  const rows = scorersOf(football, tally).filter(({ goals }) => goals > 0);
  return {
    [`scorersTally/${TALLIED_LEAGUE}`]: {
      since: Math.min(...season.map(({ kickOff }) => kickOff)),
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
    data: fantasyFigures(
      view.football,
      tallied(view, seasonOf(view, FANTASY_LEAGUE, now), now),
      now,
      view.links,
    ),
  },
});

/**
 * Clubs that have begun a newer season in their own league than this one of a cup. Their pages add up the goals of all
 * their leagues, so the old season's must not stay in the cup's list until the next cup begins.
 */
const clubsMovedOn = (view: SeasonView, cup: readonly Fixture[], now: number): Set<number> => {
  const homeOf = (id: number): number => view.football.club(id).leagueIds[0]!;
  const clubs = [...new Set(cup.flatMap(({ home, away }) => [home, away]))];
  const newer = [...new Set(clubs.map(homeOf))].filter(
    leagueId => begunSeason(view, leagueId, now) > cup[0]!.season,
  );
  return new Set(clubs.filter(id => newer.includes(homeOf(id))));
};

/** Table, scorers and cover players of a league after its finished matches. */
export const tableNodes = (view: SeasonView, leagueId: number, now: number): Nodes => {
  const { football, links } = view;
  const season = seasonOf(view, leagueId, now);
  const tally = tallied(view, season, now);
  const table = standingsOf(football, season, tally, links);
  const gone = clubsMovedOn(view, season, now);
  const scorers = scorersOf(football, tally).filter(({ teamId }) => !gone.has(Number(teamId)));
  // Where only a few matches are known, a list of their scorers would be misleading.
  const lists: Nodes = !table.length
    ? {}
    : {
        [`standings/${leagueId}`]: { data: table },
        ...(leagueId === TALLIED_LEAGUE
          ? tallyNode(football, season, tally)
          : { [`scorers/${leagueId}`]: { data: scorers } }),
      };
  const atHome = CLUBS.filter(club => club.leagueIds[0] === leagueId);
  return {
    ...lists,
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

/** Everything about a club that changes from day to day, if at all. */
export const clubNodes = (view: SeasonView, club: Club, now: number): Nodes => {
  const { football, links } = view;
  return {
    [`teams/${club.id}`]: teamRecord(football, club, links),
    [`teamart/${club.id}`]: teamArtRecord(club, links),
    [`wdart/${club.id}`]: otherStadium(club, links),
    ...videosNode(view, club, now),
    ...newsNode(view, club, now),
  };
};

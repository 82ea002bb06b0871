/*
 * Builds the table of jobs that turn the season's records into stored nodes and reports. Two
 * helpers make most of the per-club and per-match jobs: each takes what differs, a node builder or
 * an area, and returns a job that walks the clubs or fixtures and hands the nodes to `writeNodes`.
 * The others read what is already stored, or ask `channels`, and write or return a summary. The
 * jobs share `view` but keep no state of their own between runs.
 */
import { DAY_MS, WEEK_MS } from '../../src/domain/base/time';
import { buildIdentityReport } from '../../src/domain/health/identityReport';
import { ACTIVE_LEAGUES } from '../../src/domain/match/leagues';
import { isFinished } from '../../src/domain/match/matchStates';
import { normalizeMatches } from '../../src/domain/match/normalizeMatch';
import { teamShortName } from '../../src/domain/match/teamShortName';
import { matchList } from '../../src/domain/picks/settling';
import { buildRecapsStepwise } from '../../src/providers/recap';
import { readSourceFeedsNode } from '../../src/providers/sourceFeeds';
import { breathe } from '../base/breathe';
import { CLUBS, type Club } from '../football/clubs';
import {
  fantasyNode,
  matchNodes,
  type Nodes,
  newsNode,
  type SeasonView,
  videosNode,
} from '../football/nodes';
import { clubVideos } from '../football/videos/videos';
import type { Channels } from './channels';
import { egyptProbe } from './outside/egyptProbe';
import type { Jobs, JobTools } from './runner';
import { writeNodes } from './writeNodes';

/** Texts and figures are kept up to date from the day before a match until this long after it. */
const COVERED_MS = WEEK_MS;
const AHEAD_MS = DAY_MS;
const MAX_MISSING = 20;

type ClubNodes = (view: SeasonView, club: Club, now: number) => Nodes;

/** The nine scheduled jobs, at work on the season's records. */
export const createDataJobs = (view: SeasonView, channels: Channels) => {
  const perClub =
    (nodesOf: ClubNodes) =>
    async ({ database, now }: JobTools): Promise<void> => {
      for (const club of CLUBS) {
        await breathe();
        await writeNodes(database, nodesOf(view, club, now), now, () => true);
      }
    };
  const readVideos = perClub(videosNode);

  /** Writes what is missing or has changed; the rest doesn't even get a new time. */
  const perMatch =
    (area: string) =>
    async ({ database, now }: JobTools): Promise<void> => {
      for (const fixture of view.fixtures) {
        // Both ends belong to the window: at noon on a Thursday it reaches from noon a week before
        // to noon on Friday.
        if (fixture.kickOff < now - COVERED_MS || fixture.kickOff > now + AHEAD_MS) continue;
        await breathe();
        const place = `${area}/${fixture.id}`;
        // The builder returns nodes by place, and only the one in this job's area is taken, so
        // `ai` and `sdetail` can share it. Without a node there, nothing is written.
        const node = matchNodes(view, fixture, now)[place];
        if (node) await writeNodes(database, { [place]: node }, now, () => false);
      }
    };

  const recapReport = async ({ database, now }: JobTools): Promise<void> => {
    const lists = ACTIVE_LEAGUES.map(({ id }) => database.read(`cache_v2/fixtures/${id}`));
    const matches = normalizeMatches(lists.flatMap(matchList));
    const { items } = readSourceFeedsNode(database.read('cache_v2/videos/_src'));
    // `max` is the number of all matches, so this limit can't make a match look as if it had no
    // recap.
    const options = { now, days: COVERED_MS / DAY_MS, max: matches.length };
    // No answer counts as no recaps, which puts every match in `played` among the missing ones.
    const recaps = (await buildRecapsStepwise(matches, items, options)) ?? [];
    const covered = new Set(recaps.map(({ match }) => match.id));
    // A date that can't be parsed gives NaN, and the comparison then leaves the match out.
    const played = matches.filter(
      match => isFinished(match) && Date.parse(match.utcDate) > now - COVERED_MS,
    );
    const missing = played.filter(({ id }) => !covered.has(id));
    // `matches` is the full count, but `missing` names 20 at most: with 30 played and 5 of them
    // covered, 20 of the 25 are listed.
    await database.write('cache_v2/meta/recapdiag', {
      ts: now,
      matches: played.length,
      covered: covered.size,
      missing: missing
        .slice(0, MAX_MISSING)
        .map(({ homeTeam, awayTeam }) => `${teamShortName(homeTeam)} v ${teamShortName(awayTeam)}`),
    });
  };

  return {
    news: perClub(newsNode),
    /** Answers how many videos the clubs show. */
    videos: async (tools: JobTools): Promise<number> => {
      // The nodes are written first. The number is then worked out from the football data for the
      // same `now`, not read back from the database.
      await readVideos(tools);
      return CLUBS.flatMap(club => clubVideos(view.football, club, tools.now) ?? []).length;
    },
    videosources: async ({ database, isHot }: JobTools) => {
      const summary = await channels.read(database.adapter(), isHot);
      // Needs both conditions: 0 channels with 3 failures is an outage, but 1 channel with 3
      // failures is not, nor is 0 with none.
      return { ...summary, outage: summary.channels === 0 && summary.failed.length > 0 };
    },
    fpl: ({ database, now }: JobTools) =>
      writeNodes(database, fantasyNode(view, now), now, () => true),
    ai: perMatch('ai'),
    sdetail: perMatch('sdetail'),
    identity: async ({ database, now }: JobTools) => {
      const report = buildIdentityReport(database.read('cache_v2/teams'), now);
      await database.write('cache_v2/meta/identityreport', report);
    },
    recapdiag: recapReport,
    egyptprobe: ({ database, now }: JobTools) =>
      database.write('cache_v2/meta/egyptprobe', egyptProbe(view.fixtures, view.football, now)),
  } satisfies Jobs;
};
/**
 * Taken from the function itself, and `satisfies` keeps each job's own answer type, so callers can
 * see that `videos` gives a number.
 */
export type DataJobs = ReturnType<typeof createDataJobs>;

import { MINUTE_MS } from '../../src/domain/base/time';
import { type Club, clubOfCode, clubsOf } from './clubs';
import type { Fixture } from './fixture';
import { AHEAD, type FillRow, NEXT_KICK_OFF, OPENING, type OpeningRow, PAST } from './opening.data';
import { pick, type Random, randomFor, shuffled } from './random';

type Draft = Omit<Fixture, 'id'>;

const KICK_OFF_STEP_MS = 5 * MINUTE_MS;
/** No club plays again so soon. */
const REST_MS = 12 * 60 * MINUTE_MS;

/** High enough that records keyed by match ids never look like lists. */
const FIRST_ID = 540_001;

/** After a pause, the matches of these hours are made up for, so that the app opens in mid-season again. */
const GAP_FROM = -12 * 60;
const GAP_TO = NEXT_KICK_OFF.at;
const GAP_REACH_MS = 20 * MINUTE_MS;

const roundTime = (ms: number): number => Math.round(ms / KICK_OFF_STEP_MS) * KICK_OFF_STEP_MS;

const plays = ({ home, away }: Draft, club: Club): boolean => home === club.id || away === club.id;

/** Collects new matches; none of them gives a club too little rest. */
const createPlanner = (known: readonly Fixture[], now: number, random: Random) => {
  const drafts: Draft[] = [];
  const all = (): readonly Draft[] => [...known, ...drafts];

  /** Two clubs of a league that are free at that time, if possible two that have not met like this. */
  const freePair = (leagueId: number, kickOff: number): Pick<Draft, 'home' | 'away'> | null => {
    const near = all().filter(match => Math.abs(match.kickOff - kickOff) < REST_MS);
    const free = shuffled(
      random,
      clubsOf(leagueId).filter(club => !near.some(match => plays(match, club))),
    );
    const met = new Set(
      all()
        .filter(match => match.leagueId === leagueId)
        .map(({ home, away }) => `${home} ${away}`),
    );
    const [home, second] = free;
    if (!home || !second) return null;
    const away = free.slice(1).find(club => !met.has(`${home.id} ${club.id}`)) ?? second;
    return { home: home.id, away: away.id };
  };

  /** False when no clubs were named and no two are free. */
  const add = (
    leagueId: number,
    at: number,
    { home, away, ...more }: Partial<Draft> = {},
  ): boolean => {
    const kickOff = roundTime(now + at * MINUTE_MS);
    const pair = home && away ? { home, away } : freePair(leagueId, kickOff);
    if (!pair) return false;
    drafts.push({ leagueId, kickOff, ...pair, ...more });
    return true;
  };

  const countBetween = (from: number, to: number, leagueId?: number): number =>
    all().filter(
      match =>
        (leagueId === undefined || match.leagueId === leagueId) &&
        match.kickOff >= now + from * MINUTE_MS &&
        match.kickOff <= now + to * MINUTE_MS,
    ).length;

  return { add, all, countBetween, drafts };
};
type Planner = ReturnType<typeof createPlanner>;

const fillLeague = (planner: Planner, random: Random, row: FillRow): void => {
  const { leagueId, count, from, to } = row;
  const missing = count - planner.countBetween(from, to, leagueId);
  for (let n = 0; n < missing; n++) {
    // Spread over the whole time, none too near to its edges.
    planner.add(leagueId, from + ((n + 0.2 + random() * 0.6) / missing) * (to - from));
  }
};

const openWith = (
  planner: Planner,
  { at, leagueId, home, away, plan, stage }: OpeningRow,
): void => {
  planner.add(leagueId, at, {
    home: clubOfCode(home).id,
    away: clubOfCode(away).id,
    ...(plan ? { plan } : {}),
    ...(stage ? { stage } : {}),
  });
};

/** A match at about this time, unless there is one. */
const makeUpFor = (planner: Planner, now: number, { at, leagueId, plan }: OpeningRow): void => {
  const time = now + at * MINUTE_MS;
  if (planner.all().some(match => Math.abs(match.kickOff - time) < GAP_REACH_MS)) return;
  planner.add(leagueId, at, plan === 'lost' ? {} : { plan });
};

const isNear = ({ at }: OpeningRow): boolean => at >= GAP_FROM && at <= GAP_TO;

const planNextKickOffs = (planner: Planner, random: Random): void => {
  const { at: last, every, leagues } = NEXT_KICK_OFF;
  for (let at = last % every; at <= last; at += every) {
    if (planner.countBetween(at - every, at + every)) continue;
    // A league whose clubs all need their rest leaves its turn to another.
    for (let tries = 0; tries < leagues.length; tries++) {
      if (planner.add(pick(random, leagues), at)) break;
    }
  }
};

/**
 * The matches that the calendar lacks now. `fresh`: the season begins, or was not played for a while, so
 * that also what should be going on or over is missing. Known matches are never touched.
 */
export const missingFixtures = (
  seed: number,
  known: readonly Fixture[],
  now: number,
  fresh: boolean,
): Fixture[] => {
  const nextId = Math.max(FIRST_ID, ...known.map(({ id }) => id + 1));
  const random = randomFor(seed, 'calendar', nextId);
  const planner = createPlanner(known, now, random);
  if (!known.length) for (const row of OPENING) openWith(planner, row);
  else if (fresh) for (const row of OPENING.filter(isNear)) makeUpFor(planner, now, row);
  else planNextKickOffs(planner, random);
  for (const row of fresh ? [...PAST, ...AHEAD] : AHEAD) fillLeague(planner, random, row);
  return planner.drafts
    .sort((a, b) => a.kickOff - b.kickOff)
    .map((draft, place) => ({ id: nextId + place, ...draft }));
};

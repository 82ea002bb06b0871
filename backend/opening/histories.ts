import { DAY_MS, HOUR_MS } from '../../src/domain/base/time';
import type { Choice } from '../../src/domain/match/match';
import { fanFilter } from '../../src/domain/people/follows';
import type { PredictionRecord, UserRecord } from '../../src/domain/people/user';
import { buildPrediction } from '../../src/domain/picks/buildPrediction';
import { type DemoPick, OPENING, type OpeningRow } from '../football/calendar/opening.data';
import { clubOfCode } from '../football/clubs';
import type { Fixture } from '../football/fixture';
import type { SeasonView } from '../football/nodes';
import { rightChoice, wrongChoice } from '../football/people/choose';
import { between, randomFor } from '../football/random';

type Picks = Record<string, PredictionRecord>;

/** Since then, each match is in the opening table. */
const TOLD_MS = 36 * HOUR_MS;
/** How long ago people began to play. */
const PLAYED_MS = 20 * DAY_MS;

const DERBY_LEAGUE = 2021;
/** How often the named accounts were right. */
const RIGHT_SHARE = 0.52;

/** A match from last spring, of which only the pick is left. */
const FORGOTTEN_ID = 498_204;
const FORGOTTEN_AGE_MS = 240 * DAY_MS;

/** The season at its first moment. */
export interface Opening extends SeasonView {
  now: number;
}

const lock = (
  { matchRecord, now }: Opening,
  user: UserRecord,
  fixture: Fixture,
  choice: Choice,
  hoursBefore: number,
): PredictionRecord => {
  const lockedAt = Math.min(now - HOUR_MS, fixture.kickOff - hoursBefore * HOUR_MS);
  return { ...buildPrediction(user, matchRecord(fixture, now), choice, lockedAt), lockedAt };
};

/** The match of a row of the opening table. */
const find = ({ fixtures }: Opening, { leagueId, home, away }: OpeningRow): Fixture =>
  fixtures.find(
    fixture =>
      fixture.leagueId === leagueId &&
      fixture.home === clubOfCode(home).id &&
      fixture.away === clubOfCode(away).id,
  )!;

/** The derby that the away side won, as `demo` had foreseen. */
export const calledDerby = ({ fixtures, now }: Opening): Fixture =>
  fixtures.findLast(
    ({ leagueId, plan, kickOff }) =>
      leagueId === DERBY_LEAGUE && plan === 'away' && kickOff < now - DAY_MS,
  )!;

/** What `demo` did with the matches around the first moment. */
const toldPicks = (season: Opening, user: UserRecord): Picks => {
  const picks: Picks = {};
  const random = randomFor(season.football.seed, 'demo');
  const choices: Record<DemoPick, (fixture: Fixture) => Choice> = {
    right: fixture => rightChoice(season.football, fixture),
    wrong: fixture => wrongChoice(season.football, fixture, random),
    locked: () => 'W',
    chosen: () => 'W',
  };
  const derby = calledDerby(season);
  picks[derby.id] = lock(season, user, derby, 'L', 2);
  for (const row of OPENING) {
    const { leagueId, pick } = row;
    if (!pick) continue;
    const fixture = find(season, row);
    const choice = choices[pick](fixture);
    picks[fixture.id] =
      pick === 'chosen' ? { choice, leagueId } : lock(season, user, fixture, choice, 2);
  }
  return picks;
};

/** Picks for most of the older matches of somebody's leagues, more of them right than wrong. */
export const olderPicks = (
  season: Opening,
  name: string,
  user: UserRecord,
  appetite: number,
): Picks => {
  const { football, fixtures, matchRecord, now } = season;
  const picks: Picks = {};
  for (const fixture of fixtures) {
    const random = randomFor(football.seed, name, fixture.id);
    const isOlder = fixture.kickOff < now - TOLD_MS && fixture.kickOff > now - PLAYED_MS;
    const isOwn = user.leagues?.includes(fixture.leagueId);
    if (!isOlder || !isOwn || random() > appetite) continue;
    if (!fanFilter(user, matchRecord(fixture, now))) continue;
    const choice =
      random() < RIGHT_SHARE
        ? rightChoice(football, fixture)
        : wrongChoice(football, fixture, random);
    picks[fixture.id] = lock(season, user, fixture, choice, between(random, 1, 30));
  }
  return picks;
};

const forgottenPick = ({ now }: Opening): Picks => {
  const ts = now - FORGOTTEN_AGE_MS;
  return {
    [FORGOTTEN_ID]: {
      choice: 'W',
      confirmed: true,
      ts,
      lockedAt: ts,
      leagueId: 2021,
      homeTeamId: clubOfCode('LIV').id,
      awayTeamId: clubOfCode('TOT').id,
      homeName: clubOfCode('LIV').short,
      awayName: clubOfCode('TOT').short,
      result: 'correct',
      score: '5-1',
      ppEarned: 2,
    },
  };
};

export const demoPicks = (season: Opening, user: UserRecord): Picks => ({
  ...olderPicks(season, 'demo', user, 0.3),
  ...toldPicks(season, user),
  ...forgottenPick(season),
});

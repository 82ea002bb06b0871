import { DAY_MS, MINUTE_MS } from '../../../src/domain/base/time';
import type { Choice } from '../../../src/domain/match/match';
import { newUserRecord } from '../../../src/domain/people/accounts';
import type { PredictionRecord } from '../../../src/domain/people/user';
import { buildPrediction } from '../../../src/domain/picks/buildPrediction';
import type { Fixture } from '../fixture';
import type { Football } from '../football';
import { between, randomFor } from '../random';
import type { MatchRecord } from '../records/matches';
import { rightChoice, wrongChoice } from './choose';
import { CROWD } from './crowd.data';

const LEAGUES = [2021, 2014, 2001, 9001, 9005];

/** How many of the matches the laziest and the keenest player pick. */
const LEAST_APPETITE = 0.03;
const MOST_APPETITE = 0.42;
/** Between luck and a real eye for the game. */
const LEAST_SKILL = 0.3;
const MOST_SKILL = 0.66;

/** The picks of one player lie evenly among the matches, which chance alone would not give. */
const GOLDEN = 0.618_034;
const OFFSET = 0.377;

const share = (place: number): number => place / (CROWD.length - 1);

const picksMatch = (player: number, matchId: number): boolean =>
  (matchId * GOLDEN + player * OFFSET) % 1 <
  LEAST_APPETITE + (MOST_APPETITE - LEAST_APPETITE) * share(player);

/** What a player of the crowd makes of a match, and how many minutes before it; null when he lets it pass. */
export const crowdPick = (
  football: Football,
  player: number,
  fixture: Fixture,
): { choice: Choice; minutesBefore: number } | null => {
  if (!picksMatch(player, fixture.id)) return null;
  const random = randomFor(football.seed, 'crowd', player, fixture.id);
  const skill = LEAST_SKILL + (MOST_SKILL - LEAST_SKILL) * ((player * GOLDEN) % 1);
  const choice =
    random() < skill ? rightChoice(football, fixture) : wrongChoice(football, fixture, random);
  return { choice, minutesBefore: between(random, 5, 600) };
};

/** What the crowd locks when a match enters the calendar, by path below `app_data/users`. */
export const crowdPicks = (
  football: Football,
  matchRecord: MatchRecord,
  fixtures: readonly Fixture[],
  now: number,
): Record<string, PredictionRecord> => {
  const picks: Record<string, PredictionRecord> = {};
  for (const fixture of fixtures) {
    const match = matchRecord(fixture, now);
    for (const [player, name] of CROWD.entries()) {
      const pick = crowdPick(football, player, fixture);
      if (!pick) continue;
      const lockedAt = Math.min(now, fixture.kickOff - pick.minutesBefore * MINUTE_MS);
      picks[`${name}/predictions/${fixture.id}`] = {
        ...buildPrediction(null, match, pick.choice, lockedAt),
        lockedAt,
      };
    }
  }
  return picks;
};

/** Their accounts at the season's first moment, by name. A third of them have signed in to the new app. */
export const crowdAccounts = (now: number): Record<string, object> =>
  Object.fromEntries(
    CROWD.map((name, place) => {
      const joined = now - (20 + place * 3) * DAY_MS;
      return [
        name,
        {
          ...newUserRecord(name, `player${place + 1}@players.example`, null, joined),
          leagues: LEAGUES,
          ...(place % 3 ? {} : { secureAt: now - (place + 1) * 60 * MINUTE_MS }),
        },
      ];
    }),
  );

const BIOS = [
  'Here for the derbies.',
  'Away wins only.',
  'Never trust a two-goal lead.',
  'I called it.',
  'Sunday league legend, Saturday pundit.',
  '',
];

export const crowdProfiles = (now: number): Record<string, object> =>
  Object.fromEntries(
    CROWD.map((name, place) => [
      name,
      {
        avatar: { type: 'preset', id: `p${(place % 24) + 1}` },
        bio: BIOS[place % BIOS.length],
        ts: now - place * DAY_MS,
      },
    ]),
  );

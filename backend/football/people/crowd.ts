import { DAY_MS, MINUTE_MS } from '../../../src/domain/base/time';
import type { Choice } from '../../../src/domain/match/match';
import { newUserRecord } from '../../../src/domain/people/accounts';
import type { PredictionRecord } from '../../../src/domain/people/user';
import { buildPrediction } from '../../../src/domain/picks/buildPrediction';
import { type Fixture, isDrawn } from '../fixture';
import type { Football } from '../football';
import { between, randomFor } from '../random';
import type { MatchRecord } from '../records/matches';
import { isOn } from '../state';
import { CROWD } from './crowd.data';
import { guess, type Habits, habitsOf } from './habits';

export interface CrowdPick {
  name: string;
  fixture: Fixture;
  choice: Choice;
  /** When the pick is locked, in ms. */
  at: number;
}

/** The other players of the board, who lock their picks day by day. */
export interface Crowd {
  /** Their names, seat by seat. */
  people(): readonly string[];
  /** Has others take some of the seats. */
  seat(people: readonly string[]): void;
  /** Who picks a match, and what. */
  picksOf(fixture: Fixture): CrowdPick[];
  /** What is locked after one moment and up to another. */
  lockedBetween(from: number, until: number): CrowdPick[];
}

const MOST_PICKS = 6;
/** How likely the laziest and the keenest are to play on a day, in a month of average form. */
const [LEAST_DAYS, MOST_DAYS] = [0.08, 0.85] as const;
/** On this day of the week nobody stays away. */
const SATURDAY = 6;
/** How many minutes before kick-off picks are locked. */
const [LATEST, EARLIEST] = [5, 600] as const;
const DAYS_KEPT = 6;
const MODEST_PAIR = 130;
const ATTRACTION_SCALE = 60;

const dayOf = (ms: number): number => Math.floor(ms / DAY_MS);

/** Everybody looks at the big matches, and first of all at those of their own club. */
const attraction = ({ club }: Football, { heart }: Habits, { home, away }: Fixture): number =>
  home === heart.id || away === heart.id
    ? 2
    : (club(home).strength + club(away).strength - MODEST_PAIR) / ATTRACTION_SCALE;

export const createCrowd = (football: Football, fixtures: readonly Fixture[]): Crowd => {
  const { seed } = football;
  let people = CROWD;
  let habits: Habits[] = [];
  const days = new Map<number, CrowdPick[]>();

  const seat = (names: readonly string[]): void => {
    people = names;
    habits = names.map((name, place) => habitsOf(seed, place, name));
    days.clear();
  };
  seat(CROWD);

  /** How many matches somebody picks on a day. Everybody has months with less time for it. */
  const countOn = (player: number, { appetite }: Habits, day: number): number => {
    const date = new Date(day * DAY_MS);
    const month = date.toISOString().slice(0, 7);
    const form = 0.5 + randomFor(seed, 'form', player, month)();
    const random = randomFor(seed, 'day', player, day);
    const isIn = random() < (LEAST_DAYS + (MOST_DAYS - LEAST_DAYS) * appetite) * form;
    if (!isIn && date.getUTCDay() !== SATURDAY) return 0;
    return 1 + Math.floor(random() * Math.min(MOST_PICKS, 2 + 4 * appetite * form));
  };

  const playDay = (day: number): CrowdPick[] => {
    const matches = fixtures.filter(
      fixture =>
        dayOf(fixture.kickOff) === day &&
        isDrawn(fixture, fixture.kickOff - EARLIEST * MINUTE_MS) &&
        isOn(fixture, fixture.kickOff),
    );
    return habits.flatMap((own, player) =>
      matches
        .filter(({ leagueId }) => own.leagues.includes(leagueId))
        .map(fixture => ({ fixture, random: randomFor(seed, 'pick', player, fixture.id) }))
        .map(({ fixture, random }) => ({
          fixture,
          random,
          place: random() - attraction(football, own, fixture),
        }))
        .sort((a, b) => a.place - b.place)
        .slice(0, countOn(player, own, day))
        .map(({ fixture, random }) => ({
          name: people[player]!,
          fixture,
          choice: guess(football, own, fixture, random),
          at: fixture.kickOff - between(random, LATEST, EARLIEST) * MINUTE_MS,
        })),
    );
  };

  const picksOn = (day: number): CrowdPick[] => {
    const picks = days.get(day) ?? playDay(day);
    days.set(day, picks);
    if (days.size > DAYS_KEPT) days.delete(days.keys().next().value!);
    return picks;
  };

  return {
    people: () => people,
    seat,
    picksOf: ({ id, kickOff }) =>
      picksOn(dayOf(kickOff)).filter(({ fixture }) => fixture.id === id),
    lockedBetween: (from, until) => {
      const last = dayOf(until + EARLIEST * MINUTE_MS);
      return Array.from({ length: last - dayOf(from) + 1 }, (_, n) => dayOf(from) + n)
        .flatMap(picksOn)
        .filter(({ at }) => at > from && at <= until);
    },
  };
};

/** Locked picks as accounts hold them, by path below `app_data/users`. */
export const pickRecords = (
  matchRecord: MatchRecord,
  picks: readonly CrowdPick[],
): Record<string, PredictionRecord> =>
  Object.fromEntries(
    picks.map(({ name, fixture, choice, at }) => [
      `${name}/predictions/${fixture.id}`,
      { ...buildPrediction(null, matchRecord(fixture, at), choice, at), lockedAt: at },
    ]),
  );

/** The account of whoever has the seat with this number. */
export const crowdAccount = (seed: number, name: string, seat: number, joined: number): object => ({
  ...newUserRecord(name, `player${seat + 1}@players.example`, null, joined),
  leagues: habitsOf(seed, seat, name).leagues,
});

/** Their accounts at the season's first moment, by name. A third of them have signed in to the new app. */
export const crowdAccounts = (seed: number, now: number): Record<string, object> =>
  Object.fromEntries(
    CROWD.map((name, place) => [
      name,
      {
        ...crowdAccount(seed, name, place, now - (20 + place * 3) * DAY_MS),
        ...(place % 3 ? {} : { secureAt: now - (place + 1) * 60 * MINUTE_MS }),
      },
    ]),
  );

const BIOS = [
  'Here for the derbies.',
  'Away wins only.',
  'Never trust a two-goal lead.',
  'I called it.',
  'Sunday league legend, Saturday pundit.',
  '',
];

export const crowdProfile = (seat: number, ts: number): object => ({
  avatar: { type: 'preset', id: `p${(seat % 24) + 1}` },
  bio: BIOS[seat % BIOS.length],
  ts,
});

export const crowdProfiles = (now: number): Record<string, object> =>
  Object.fromEntries(CROWD.map((name, place) => [name, crowdProfile(place, now - place * DAY_MS)]));

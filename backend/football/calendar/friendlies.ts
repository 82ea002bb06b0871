import { DAY_MS, HOUR_MS, MINUTE_MS } from '../../../src/domain/base/time';
import { type Club, clubsOf, FRIENDLIES } from '../clubs';
import { type Fixture, isDrawn } from '../fixture';
import { between, type Random, randomFor, shuffled } from '../random';
import { INTERNATIONAL } from '../squads';
import { isOn } from '../state';
import { createDiary, type Meeting, REST_MS } from './diary';
import { NATIONAL_ZONES } from './hours.data';
import { wallTime } from './localTime';

/** Whoever starts the game finds a match that began within this time, and one to pick that begins within the hour. */
const PLAYING_MS = 80 * MINUTE_MS;
const SOON_MS = HOUR_MS;
/** When matches begin that are added for it, in steps of five minutes from now. */
const STARTED = [-11, -3] as const;
const STARTING = [5, 10] as const;
const STEP_MS = 5 * MINUTE_MS;

/** When matches may begin, on the clocks of the ground. */
const [FIRST_HOUR, LAST_HOUR] = [16.5, 22.5] as const;

const zoneOf = ({ tla }: Club): string => NATIONAL_ZONES[tla]!;

const isEvening = (club: Club, at: number): boolean => {
  const hour = (wallTime(at, zoneOf(club)) % DAY_MS) / HOUR_MS;
  return hour >= FIRST_HOUR && hour <= LAST_HOUR;
};

/** Two national sides that are free, at a ground where it is evening then. */
const findMeeting = (random: Random, fixtures: readonly Fixture[], at: number): Meeting | null => {
  const diary = createDiary();
  for (const match of fixtures) {
    if (Math.abs(match.kickOff - at) <= REST_MS) diary.note(match, match.kickOff);
  }
  const sides = shuffled(
    random,
    clubsOf(FRIENDLIES).filter(({ tla }) => tla !== INTERNATIONAL.country),
  );
  // The players of the European ones have matches with their clubs.
  const travelling = [
    ...sides.filter(side => !zoneOf(side).startsWith('Europe')),
    ...sides.filter(side => zoneOf(side).startsWith('Europe')),
  ].map(({ id }) => id);
  for (const { id: ground } of sides.filter(side => isEvening(side, at))) {
    for (const home of [ground, ...travelling]) {
      const away = travelling.find(
        id => id !== home && diary.isFree({ home, away: id, ground }, at),
      );
      if (away) return { home, away, ...(home === ground ? {} : { ground }) };
    }
  }
  return null;
};

/**
 * Friendlies for somebody who starts the game when nothing is on, or nothing begins within the hour: in countries where
 * it is evening.
 */
export const friendliesAt = (
  seed: number,
  fixtures: readonly Fixture[],
  now: number,
): Fixture[] => {
  const begins = (from: number, until: number): boolean =>
    fixtures.some(
      fixture =>
        fixture.kickOff > now + from &&
        fixture.kickOff <= now + until &&
        fixture.plan === undefined &&
        isDrawn(fixture, now) &&
        isOn(fixture, now),
    );
  const wanted = [
    ...(begins(-PLAYING_MS, 0) ? [] : [STARTED]),
    ...(begins(2 * MINUTE_MS, SOON_MS) ? [] : [STARTING]),
  ];
  const added: Fixture[] = [];
  for (const [from, until] of wanted) {
    const random = randomFor(seed, 'friendly', now, from);
    const kickOff = Math.round(now / STEP_MS + between(random, from, until)) * STEP_MS;
    const known = [...fixtures, ...added];
    const meeting = findMeeting(random, known, kickOff);
    const last = known.reduce((latest, one) => (one.id > latest.id ? one : latest));
    if (!meeting) continue;
    added.push({
      id: last.id + 1,
      season: last.season,
      leagueId: FRIENDLIES,
      ...meeting,
      kickOff,
    });
  }
  return added;
};

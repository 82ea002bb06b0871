import { DAY_MS, HOUR_MS, MINUTE_MS } from '../../../src/domain/base/time';
import { type Club, clubsOf, FRIENDLIES } from '../clubs';
import { type Fixture, isDrawn } from '../fixture';
import { between, type Random, randomFor, shuffled } from '../random';
import { INTERNATIONAL } from '../squads';
import { isOn } from '../state';
import { createDiary, type Meeting, REST_MS } from './diary';
import { NATIONAL_ZONES } from './hours.data';
import { wallTime } from './localTime';
import { TOURNAMENTS } from './tournaments.data';

/** People who start the game find a match that began within this time, and one to pick that begins within the hour. */
const PLAYING_MS = 80 * MINUTE_MS;
const SOON_MS = HOUR_MS;
/** When the matches that are added for this begin, in steps of five minutes from now. */
const STARTED = [-11, -3] as const;
const STARTING = [5, 10] as const;
const STEP_MS = 5 * MINUTE_MS;

/**
 * For an unplanned friendly, players come back sooner: after the first of these, or if need be, the next. Whoever
 * starts the game again and again needs the last ones.
 */
const SHORT_RESTS_MS = [36 * HOUR_MS, DAY_MS, 12 * HOUR_MS, 3 * HOUR_MS] as const;

/**
 * When matches may begin, by the clocks at the ground: in the evening, or if need be, by day. Around 5:00 UTC
 * it is evening in one country only, and its ground may be taken.
 */
const HOURS = [
  [16.5, 22.5],
  [10, 16.5],
] as const;

const zoneOf = ({ tla }: Club): string => NATIONAL_ZONES[tla]!;

const hourAt = (club: Club, at: number): number => (wallTime(at, zoneOf(club)) % DAY_MS) / HOUR_MS;

/** Two national sides that are free, at a ground where it will be the right time of day. */
const findMeeting = (
  random: Random,
  fixtures: readonly Fixture[],
  at: number,
  rest: number,
): Meeting | null => {
  const diary = createDiary(rest);
  const near = fixtures.filter(({ kickOff }) => Math.abs(kickOff - at) <= REST_MS);
  for (const match of near) diary.note(match, match.kickOff);
  // A tournament leaves no time for anything else. In older seasons, it was no more than a friendly.
  const away = near
    .filter(({ group, stage }) => group ?? stage)
    .filter(({ leagueId }) => TOURNAMENTS.some(tournament => tournament.leagueId === leagueId))
    .flatMap(match => [match.home, match.away]);
  const hosts = shuffled(random, clubsOf(FRIENDLIES));
  const sides = hosts.filter(({ id, tla }) => tla !== INTERNATIONAL.country && !away.includes(id));
  // European sides come last: their players have matches with their clubs.
  const travelling = [
    ...sides.filter(side => !zoneOf(side).startsWith('Europe')),
    ...sides.filter(side => zoneOf(side).startsWith('Europe')),
  ].map(({ id }) => id);
  const open = HOURS.flatMap(([from, until]) =>
    hosts.filter(side => hourAt(side, at) >= from && hourAt(side, at) <= until),
  );
  for (const host of open) {
    const ground = host.id;
    for (const home of [...(sides.includes(host) ? [ground] : []), ...travelling]) {
      const guest = travelling.find(
        id => id !== home && diary.isFree({ home, away: id, ground }, at),
      );
      if (guest) return { home, away: guest, ...(home === ground ? {} : { ground }) };
    }
  }
  return null;
};

/**
 * Friendlies for somebody who starts the game when nothing is on, or nothing begins within the hour: in countries where
 * people have time to watch.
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
  // The match to pick comes first, in case only two sides can be found.
  const wanted = [
    ...(begins(2 * MINUTE_MS, SOON_MS) ? [] : [STARTING]),
    ...(begins(-PLAYING_MS, 0) ? [] : [STARTED]),
  ];
  const added: Fixture[] = [];
  for (const [from, until] of wanted) {
    const random = randomFor(seed, 'friendly', now, from);
    const kickOff = Math.round(now / STEP_MS + between(random, from, until)) * STEP_MS;
    const known = [...fixtures, ...added];
    let meeting: Meeting | null = null;
    for (const rest of SHORT_RESTS_MS) meeting ??= findMeeting(random, known, kickOff, rest);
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

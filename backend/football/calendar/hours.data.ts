/** The days of a football week, which begins on a Tuesday. */
const [TUE, WED, THU, FRI, SAT, SUN, MON] = [0, 1, 2, 3, 4, 5, 6] as const;

export interface Hours {
  zone: string;
  /** The times of a round by the league's own clocks. The matches that most people want to see get the first ones. */
  week: readonly (readonly [day: number, clock: string])[];
  /** When matches are played on all other days. */
  evenings: readonly [string, string];
  /** The common kick-off of the last round, so that nobody knows how the others did; without a day, it is on any. */
  finish?: readonly [day: number | null, clock: string];
}

const times = (count: number, day: number, clock: string): [number, string][] =>
  Array.from({ length: count }, () => [day, clock]);

/** This league has matches every evening, so its weeks can begin on any day. */
export const DAILY = 9001;

/** The leagues that are played here in full, and the cups between them. */
export const HOURS: Readonly<Record<number, Hours>> = {
  2021: {
    zone: 'Europe/London',
    week: [
      [SUN, '16:30'],
      [SAT, '17:30'],
      [SAT, '12:30'],
      [FRI, '20:00'],
      ...times(2, SUN, '14:00'),
      ...times(4, SAT, '15:00'),
    ],
    evenings: ['17:30', '20:00'],
    finish: [SUN, '16:00'],
  },
  2014: {
    zone: 'Europe/Madrid',
    week: [
      [SUN, '21:00'],
      [SAT, '21:00'],
      [SAT, '16:15'],
      [SUN, '16:15'],
      [SUN, '18:30'],
      [SAT, '18:30'],
      [MON, '21:00'],
      [FRI, '21:00'],
      [SAT, '14:00'],
      [SUN, '14:00'],
    ],
    evenings: ['18:30', '21:00'],
    finish: [SAT, '21:00'],
  },
  2002: {
    zone: 'Europe/Berlin',
    week: [
      [SAT, '18:30'],
      [FRI, '20:30'],
      [SUN, '17:30'],
      [SUN, '15:30'],
      ...times(5, SAT, '15:30'),
    ],
    evenings: ['18:30', '20:30'],
    finish: [SAT, '15:30'],
  },
  2019: {
    zone: 'Europe/Rome',
    week: [
      [SUN, '20:45'],
      [SAT, '20:45'],
      ...times(2, SUN, '18:00'),
      [SAT, '18:00'],
      ...times(3, SUN, '15:00'),
      ...times(2, SAT, '15:00'),
    ],
    evenings: ['18:00', '20:45'],
    finish: [SUN, '20:45'],
  },
  [DAILY]: {
    zone: 'Africa/Cairo',
    week: [
      ...[TUE, WED, THU, FRI, SAT, SUN, MON].map((day): [number, string] => [day, '20:00']),
      [THU, '17:00'],
      [SAT, '17:00'],
    ],
    evenings: ['17:00', '20:00'],
    finish: [null, '20:00'],
  },
  2001: {
    zone: 'Europe/Paris',
    week: [
      ...times(2, TUE, '21:00'),
      ...times(2, WED, '21:00'),
      ...times(2, TUE, '18:45'),
      ...times(2, WED, '18:45'),
    ],
    evenings: ['18:45', '21:00'],
  },
  2146: {
    zone: 'Europe/Paris',
    // Later, and an Italian club could not play on Sunday.
    week: times(4, THU, '18:45'),
    evenings: ['18:45', '21:00'],
  },
  9016: {
    zone: 'Africa/Cairo',
    week: [
      [WED, '20:00'],
      [TUE, '17:00'],
      [WED, '17:00'],
      [FRI, '17:00'],
    ],
    evenings: ['17:00', '20:00'],
  },
  // For these leagues, only the best matches are shown.
  2003: {
    zone: 'Europe/Amsterdam',
    week: [
      [SUN, '14:30'],
      [SAT, '20:00'],
    ],
    evenings: ['18:45', '20:00'],
  },
  2017: {
    zone: 'Europe/Lisbon',
    week: [
      [SUN, '20:30'],
      [SAT, '20:30'],
    ],
    evenings: ['18:00', '20:30'],
  },
  9002: {
    zone: 'Europe/Istanbul',
    week: [
      [SUN, '20:00'],
      [SAT, '20:00'],
    ],
    evenings: ['17:00', '20:00'],
  },
  9003: {
    zone: 'Asia/Riyadh',
    week: [
      [FRI, '21:00'],
      [SAT, '20:00'],
    ],
    evenings: ['18:30', '21:00'],
  },
};

/** Where national sides are at home. */
export const NATIONAL_ZONES: Readonly<Record<string, string>> = {
  EGY: 'Africa/Cairo',
  MAR: 'Africa/Casablanca',
  SEN: 'Africa/Dakar',
  NGA: 'Africa/Lagos',
  ALG: 'Africa/Algiers',
  TUN: 'Africa/Tunis',
  ENG: 'Europe/London',
  FRA: 'Europe/Paris',
  SPA: 'Europe/Madrid',
  GER: 'Europe/Berlin',
  ITA: 'Europe/Rome',
  POR: 'Europe/Lisbon',
  NED: 'Europe/Amsterdam',
  BEL: 'Europe/Brussels',
  BRA: 'America/Sao_Paulo',
  ARG: 'America/Argentina/Buenos_Aires',
  URU: 'America/Montevideo',
  COL: 'America/Bogota',
  USA: 'America/Los_Angeles',
  MEX: 'America/Mexico_City',
  CAN: 'America/Vancouver',
  JPN: 'Asia/Tokyo',
  KOR: 'Asia/Seoul',
  AUS: 'Australia/Sydney',
  NZL: 'Pacific/Auckland',
  KSA: 'Asia/Riyadh',
  UZB: 'Asia/Tashkent',
  QAT: 'Asia/Qatar',
};

import { MINUTE_MS } from '../base/time';
import { diffLiveMatches, type LiveSnapshots } from '../match/diffLiveMatches';
import type { LiveEvent } from '../match/liveEvents';
import type { Match, MatchStatus } from '../match/match';
import { minuteText } from '../match/matchTimes';
import type { UserRecord } from '../people/user';
import { planAlerts } from './alertPlanner';

interface RehearsalEntry {
  type: LiveEvent['type'];
  /** Who got a message, in order of names. */
  who: string[];
  title: string;
  image: string | null;
}

export interface RehearsalReport {
  ok: boolean;
  /** A sentence for each fault. */
  problems: string[];
  timeline: RehearsalEntry[];
}

const HOME = { id: 9001, name: 'Rehearsal FC', short: 'Rehearsal FC' };
const AWAY = { id: 9002, name: 'Practice United', short: 'Practice United' };
const MATCH_ID = 99001;
const KICK_OFF = 0;
const PHOTO = 'https://rehearsal.example/scorer.png';
const LAG_MS = 10 * MINUTE_MS;

/** The match as the feed tells it: status, goals, minute. */
const COPIES: readonly [MatchStatus, home: number, away: number, minute?: number][] = [
  ['SCHEDULED', 0, 0],
  ['IN_PLAY', 0, 0, 1],
  ['IN_PLAY', 1, 0, 23],
  ['IN_PLAY', 1, 1, 38],
  ['PAUSED', 1, 1, 45],
  ['IN_PLAY', 1, 1, 46],
  ['IN_PLAY', 2, 1, 71],
  ['FINISHED', 2, 1, 90],
];

const USERS: Record<string, UserRecord> = {
  homeFan: { follows: { [HOME.id]: {} } },
  awayFan: { follows: { [AWAY.id]: {} } },
  bystander: {},
  watcher: {},
};
const SUBS = Object.fromEntries(
  Object.keys(USERS).map(name => [
    name,
    { phone: { endpoint: `https://rehearsal.example/${name}` } },
  ]),
);
const WATCHERS = { [MATCH_ID]: { watcher: true } };

const EXPECTED: readonly LiveEvent['type'][] = [
  'trovalo',
  'goal',
  'halftime',
  'secondhalf',
  'fulltime',
];
const EXPECTED_GOALS = 3;

const matchAt = ([status, home, away, minute]: (typeof COPIES)[number]): Match => ({
  id: MATCH_ID,
  leagueId: 1,
  utcDate: new Date(KICK_OFF).toISOString(),
  status,
  ...(minute ? { minute } : {}),
  homeTeam: HOME,
  awayTeam: AWAY,
  score: { fullTime: { home, away } },
});

const play = (): RehearsalEntry[] => {
  const sent: Record<string, true> = {};
  const timeline: RehearsalEntry[] = [];
  let previous: LiveSnapshots | null = null;
  for (const copy of COPIES) {
    const { events, next } = diffLiveMatches(previous, [matchAt(copy)]);
    previous = next;
    for (const event of events) {
      const { messages, keys } = planAlerts({
        events: [event.type === 'goal' ? { ...event, photo: PHOTO } : event],
        subs: SUBS,
        users: USERS,
        watchers: WATCHERS,
        sent,
        now: KICK_OFF,
      });
      for (const key of keys) sent[key] = true;
      timeline.push({
        type: event.type,
        who: [...new Set(messages.map(({ name }) => name))].sort(),
        title: messages[0]?.payload.title ?? '',
        image: messages[0]?.payload.image ?? null,
      });
    }
  }
  return timeline;
};

const faultsOf = ({ type, who }: RehearsalEntry): string[] => {
  if (type === 'secondhalf') return [];
  const fans = ['homeFan', 'awayFan'].filter(name => who.includes(name)).length;
  const faults: [boolean, string][] = [
    [who.includes('bystander'), 'someone who follows neither club was notified'],
    [fans === 0, 'nobody who follows a club was notified'],
    [fans < 2 && type !== 'goal', "one club's followers missed it"],
    [!who.includes('watcher'), 'a person watching the room missed it'],
  ];
  return faults.filter(([isSo]) => isSo).map(([, fault]) => `${type}: ${fault}`);
};

const problemsOf = (timeline: readonly RehearsalEntry[]): string[] => {
  const goals = timeline.filter(({ type }) => type === 'goal');
  const recap = timeline.find(({ type }) => type === 'fulltime')?.title ?? '';
  const utcDate = new Date(KICK_OFF).toISOString();
  const estimate = minuteText({ status: 'TIMED', utcDate }, 0, KICK_OFF + LAG_MS);
  const faults: [boolean, string][] = [
    [
      goals.length !== EXPECTED_GOALS,
      `expected ${EXPECTED_GOALS} goal alerts, got ${goals.length}`,
    ],
    [goals.some(({ image }) => !image), 'a goal alert had no picture'],
    [!/win|Draw/.test(recap), 'the full-time recap has no result in its title'],
    [
      !/^~\d+'$/.test(estimate),
      'a match with no live feed does not show an estimated minute after kick-off',
    ],
    [minuteText({ status: 'PAUSED', utcDate }, 0, KICK_OFF) !== 'HT', 'half-time does not show HT'],
  ];
  return [
    ...EXPECTED.filter(type => !timeline.some(entry => entry.type === type)).map(
      type => `no ${type} event was produced`,
    ),
    ...timeline.flatMap(faultsOf),
    ...faults.filter(([isSo]) => isSo).map(([, fault]) => fault),
  ];
};

/** Plays a match through the live differ and the alert planner, and tells who would have got what. */
export const rehearse = (): RehearsalReport => {
  const timeline = play();
  const problems = problemsOf(timeline);
  return { ok: problems.length === 0, problems, timeline };
};

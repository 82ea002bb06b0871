import { describe, expect, test } from 'vitest';
import type { LiveEvent } from '../match/liveEvents';
import type { Match } from '../match/match';
import { type AlertNews, planAlerts } from './alertPlanner';
import { rehearse } from './rehearseAlerts';

const match = {
  id: 77,
  leagueId: 2021,
  utcDate: '2027-01-01T15:00:00Z',
  status: 'IN_PLAY',
  minute: 23,
  homeTeam: { id: 57, name: 'Arsenal FC', short: 'Arsenal' },
  awayTeam: { id: 61, name: 'Chelsea FC', short: 'Chelsea' },
  score: { fullTime: { home: 1, away: 0 } },
} as Match;

const card = (kind: 'yellow' | 'red'): LiveEvent => ({
  type: 'card',
  key: `card:77:${kind}:home:20`,
  match,
  card: { kind, side: 'home', name: 'Rice', min: 20 },
});
const goal: LiveEvent = {
  type: 'goal',
  key: '77:goal:1-0:IN_PLAY',
  match,
  side: 'home',
  player: 'Saka',
  min: 23,
  photo: 'https://pictures.example/saka.png',
};

const phone = { endpoint: 'https://push.example/1' };
const users = {
  gunner: { follows: { 57: {} } },
  both: { follows: { 61: {}, 57: {} } },
  results: { follows: { 57: { goals: false, trovalo: false } } },
  // From 23 to 7 at UTC+2.
  sleeper: { follows: { 57: {} }, quiet: { from: 23, to: 7, tz: 120 } },
  visitor: {},
};
const subs = Object.fromEntries(Object.keys(users).map(name => [name, { phone }]));
const NOON = Date.parse('2027-01-01T12:00:00Z');
const plan = (news: AlertNews) =>
  planAlerts({ users, subs, watchers: { 77: { visitor: true } }, now: NOON, ...news });
const who = (news: AlertNews) => plan(news).messages.map(({ name }) => name);

describe('who gets what', () => {
  test.each<[string, AlertNews, string[]]>([
    ['a goal', { events: [goal] }, ['gunner', 'both', 'sleeper', 'visitor']],
    ['a red card', { events: [card('red')] }, ['gunner', 'both', 'sleeper', 'visitor']],
    ['a yellow card', { events: [card('yellow')] }, ['visitor']],
    ['a reminder', { reminders: [match] }, ['gunner', 'both', 'sleeper', 'visitor']],
    ['an open room', { roomOpens: [match] }, ['gunner', 'both', 'sleeper', 'visitor']],
    ['a room that is off', { roomOpens: [match], roomOffLeagues: { 2021: true } }, []],
    [
      'a goal at night',
      { events: [goal], now: NOON + 10.5 * 3_600_000 },
      ['gunner', 'both', 'visitor'],
    ],
    ['an old goal', { events: [goal], sent: { 'ev:77:goal:1-0:IN_PLAY': 1 } }, []],
    ['the second half', { events: [{ ...goal, type: 'secondhalf' }] }, []],
    [
      'a phone without address',
      { events: [goal], subs: { gunner: { phone, old: {} as never } } },
      ['gunner'],
    ],
  ])('%s', (_, news, names) => {
    expect(who(news)).toEqual(names);
  });
});

test('words, links and keys', () => {
  const { messages, keys } = plan({ events: [goal], roomOpens: [match], reminders: [match] });
  expect(keys).toEqual(['ev:77:goal:1-0:IN_PLAY', 'room:77', 'rem:77']);
  const to = (name: string) => messages.filter(one => one.name === name).map(one => one.payload);
  expect(to('both')).toEqual([
    {
      title: '⚽ GOAL! Saka',
      body: "Arsenal 1–0 Chelsea · 23'",
      tag: 'ev:77:goal:1-0:IN_PLAY',
      group: '77',
      head: 'Arsenal – Chelsea',
      line: "⚽ GOAL! Saka · Arsenal 1–0 Chelsea · 23'",
      image: goal.photo,
      url: '/#/clubs/57',
    },
    {
      title: '💬 Match room is open',
      body: 'Arsenal vs Chelsea · Join the chat and follow the live commentary',
      tag: 'room:77',
      url: '/#/room/2021/77',
    },
    {
      title: 'Kick-off soon',
      body: 'Arsenal vs Chelsea starts within the hour. Make your prediction!',
      tag: 'rem:77',
      url: '/#/clubs/57',
    },
  ]);
  expect(to('visitor').map(({ url }) => url)).toEqual(Array(3).fill('/#/room/2021/77'));
});

test('says why people get nothing', () => {
  const trace: AlertNews['trace'] = [];
  plan({ events: [goal], trace, now: NOON + 10.5 * 3_600_000 });
  plan({ events: [goal], trace, subs: {} });
  expect(trace.map(({ name, why }) => `${name}: ${why}`)).toEqual([
    'results: follow settings turn this alert off',
    'sleeper: quiet hours',
    '-: nobody follows these clubs (or nobody has an alert subscription)',
  ]);
});

test('the rehearsal finds nothing wrong', () => {
  const { ok, problems, timeline } = rehearse();
  expect(problems).toEqual([]);
  expect(ok).toBe(true);
  expect(timeline.map(({ type }) => type).join()).toBe(
    'trovalo,goal,goal,halftime,secondhalf,goal,fulltime',
  );
  expect(timeline.at(-1)).toEqual({
    type: 'fulltime',
    who: ['awayFan', 'homeFan', 'watcher'],
    title: '🏁 Full time · Rehearsal FC win',
    image: null,
  });
});

/*
 * Runs buildPulse on fixed inputs and passes the reports on to the message and alert functions.
 * CALM is a day on which everything is measured and fine; the tests override single inputs, so a
 * changed light has one cause. The last test checks the time and text helpers at their limits.
 */
import { expect, test } from 'vitest';
import { buildPulse, type PulseInputs } from './buildPulse';
import { isPulseStale, pulseTimeAgo } from './pulse';
import { alertsDue, clipAtWord, isMorningWindow, pulsePushText } from './pulseAlerts';

const NOW = Date.parse('2026-12-04T07:00:00Z');
const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
/**
 * Each value lies inside its limits, so a test that overrides one input sees no other light turn.
 */
const CALM: PulseInputs = {
  now: NOW,
  reqs: { total: 1200, e5: 0, failShare: 0, app: 200, robot: 1000 },
  tickTs: NOW - MINUTE,
  silent: [],
  espn: { level: 'ok', text: 'ESPN answers' },
  jobs: { ok: [{ name: 'news', age: 1, every: 2 }], late: [], stalled: [], never: [] },
  cursors: { 2021: NOW - HOUR },
  backupTs: NOW - 4 * HOUR,
  dlRec: {},
  gh: { used: 100, limit: 2000 },
  errors: { day: 0, hour: 0 },
  players: 5,
};
/**
 * The spread is shallow: an override replaces a whole input such as jobs, not single fields in it.
 */
const lightOf = (inputs: Partial<PulseInputs>, id: string) =>
  buildPulse({ ...CALM, ...inputs }).lights.find(light => light.id === id)!;

test('a calm day, a bad one, and one of which nothing is known', () => {
  const calm = buildPulse(CALM);
  expect(calm).toMatchObject({ level: 'ok', headline: 'All good.', day: '2026-12-04' });
  expect(pulsePushText(calm)).toEqual({
    title: '☀️ Trovalo morning check: all good',
    body: '5 players · 1,200 calls (0 failed) · 0 errors · 0 MB download · GitHub 5%.',
  });

  const bad = buildPulse({
    ...CALM,
    espn: { level: 'blocked', text: 'ESPN refuses the server' },
    errors: { day: 30, hour: 12 },
  });
  expect(bad.headline).toBe('Needs you now: ESPN (scores source), App errors.');
  expect(pulsePushText(bad).title).toBe('🔴 Trovalo morning check: 2 need you');
  const keys = (sent: Record<string, number>, now = NOW) =>
    alertsDue(bad, sent, now).map(({ key }) => key);
  expect(keys({})).toEqual(['espn:blocked', 'errors:spike']);
  // Keys map to the time an alert was last sent. It stays quiet for 12 hours and is due again at
  // exactly 12.
  const sent = { 'espn:blocked': NOW, 'errors:spike': NOW };
  expect(keys(sent, NOW + 12 * HOUR - 1)).toEqual([]);
  expect(keys(sent, NOW + 12 * HOUR)).toHaveLength(2);

  // With only the time given, a missing backup is bad rather than unknown. The download light
  // still gets a level, which leaves 8 of the 10 lights unknown.
  const blind = buildPulse({ now: NOW });
  expect(blind.headline).toBe('Needs you now: Daily backup.');
  expect(blind.lights.filter(({ level }) => level === 'unknown')).toHaveLength(8);
});

// Texts are matched in part. A row without an alert expects none, so the silent matches and the
// late backup are bad but carry no key.
test.each<[id: string, Partial<PulseInputs>, level: string, text: string, alert?: string]>([
  [
    'server',
    { reqs: { total: 50, e5: 10, failShare: 0.2, app: 40, robot: 10, worstRoute: '/api/lock' } },
    'bad',
    'server\'s own timers). 10 failed, most in "/api/lock".',
    'server:fail',
  ],
  ['live', { silent: ['A v B', 'C v D', 'E v F', 'G v H'] }, 'bad', 'it: A v B, C v D, E v F.'],
  ['espn', { espn: { level: 'partial', text: 'Some' } }, 'warn', 'Some.', 'espn:partial'],
  [
    'jobs',
    {
      jobs: {
        ok: [],
        late: [],
        stalled: [
          { name: 'videos', age: 25 * HOUR, every: 1 },
          { name: 'news', age: 4 * 24 * HOUR, every: 1 },
        ],
        never: [],
      },
    },
    'bad',
    'Stopped: videos, news (25 h ago, 4 days ago since they last finished).',
    'jobs:news|videos',
  ],
  ['data', { cursors: { a: NOW - 5 * HOUR, b: 0 } }, 'ok', 'Every league refreshed within 5 h.'],
  ['backup', { backupTs: NOW - 31 * HOUR }, 'bad', 'The last backup finished 31 h ago.'],
  ['errors', { errors: { day: 1, hour: 1 } }, 'warn', '1 error reported in the last 24 hours (1'],
])('%s', (id, inputs, level, text, alert) => {
  // In the jobs row the text keeps the given order while the key is sorted. In the data row the 0
  // of league b is ignored, or the oldest refresh would lie in 1970.
  const light = lightOf(inputs, id);
  expect(light).toMatchObject({ level });
  expect(light.text).toContain(text);
  expect(light.alert).toBe(alert);
});

test('words and moments of the messages', () => {
  // Minutes last up to 89; 90 is 1.5 hours and rounds to 2. Hours last until 2880 minutes, which
  // is 2 days.
  expect([89, 90, 2870, 2880].map(minutes => pulseTimeAgo(minutes * MINUTE))).toEqual([
    '89 min ago',
    '2 h ago',
    '48 h ago',
    '2 days ago',
  ]);
  expect(isPulseStale({ ts: NOW }, NOW + 2.5 * HOUR)).toBe(false);
  expect(isPulseStale({ ts: NOW }, NOW + 2.5 * HOUR + 1)).toBe(true);
  // The window opens at 06:00 UTC and is closed again at 20:00; the second argument is an earlier
  // day.
  const mornings = ['05:59', '06:00', '19:59', '20:00'].map(time =>
    isMorningWindow(Date.parse(`2026-12-04T${time}:00Z`), '2026-12-03'),
  );
  expect(mornings).toEqual([false, true, true, false]);
  // The same hour is refused when that argument is the current day.
  expect(isMorningWindow(NOW, '2026-12-04')).toBe(false);
  // 39 words are 194 characters plus the ellipsis. A text without spaces is cut to 200 in all.
  expect(clipAtWord(`${'word '.repeat(50)}`)).toBe(`${'word '.repeat(39).trim()}…`);
  expect(clipAtWord('x'.repeat(201))).toHaveLength(200);
});

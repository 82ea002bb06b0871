import { expect, test } from 'vitest';
import type { NotificationPrefs } from '../people/user';
import { alertCategory, inQuietHours, minutesToClock, shouldDeliver } from './alertPrefs';

const TAGS = [
  'ev:7:goal:1-0:IN_PLAY',
  'ev:7:fulltime:2-1:FINISHED',
  'ev:7:trovalo:0-0:IN_PLAY',
  'ev:card:7:red',
  'rem:7',
  'room:7',
  'qp:7',
  'miss:7',
  'msg:abc',
];

/** One digit per tag: 1 when it is delivered. */
const delivered = (prefs: unknown, now = 1): string =>
  TAGS.map(tag => Number(shouldDeliver(prefs as NotificationPrefs, tag, now))).join('');

test.each([
  ['nothing chosen', undefined, '111111111'],
  ['fewer', { level: 'fewer' }, '110010111'],
  ['important', { level: 'important' }, '010000111'],
  ['none', { level: 'none' }, '000000001'],
  ['an unknown level', { level: 'bogus' }, '111111111'],
  ['clubs off', { clubAlerts: false }, '000011111'],
  ['reminders off', { reminders: false }, '111100111'],
  ['quiet hours', { quiet: { on: true, from: 0, to: 60, tz: 0 } }, '000000001'],
  ['paused until later', { pausedUntil: 5 }, '000000000'],
  ['paused until now', { pausedUntil: 1 }, '111111111'],
])('%s', (_, prefs, expected) => {
  expect(delivered(prefs)).toBe(expected);
});

test.each([
  ['qpd:7', 'upcomingMatches'],
  ['qpn:7', 'upcomingMatches'],
  ['test', null],
  ['dl:x', 'clubAlerts'],
])('%s belongs to %j', (tag, category) => {
  expect(alertCategory(tag)).toBe(category);
});

test.each([
  ['21:30', true], // 23:30 there
  ['04:59', true],
  ['05:00', false],
  ['20:59', false],
])('night in Cairo, 23:00 to 07:00, at %s UTC: %j', (clock, quiet) => {
  const night = { on: true, from: 1380, to: 420, tz: 120 };
  expect(inQuietHours(night, Date.parse(`2027-01-09T${clock}:00Z`))).toBe(quiet);
});

test.each([
  { on: true, from: 60, to: 60, tz: 0 },
  { on: false, from: 0, to: 1439, tz: 0 },
])('never quiet: %j', quiet => {
  expect(inQuietHours(quiet, 0)).toBe(false);
});

test('minutes read as a clock', () => {
  expect([65, 1500].map(minutesToClock)).toEqual(['01:05', '01:00']);
});

import { expect, test } from 'vitest';
import { isBannerActive, isPageOff, makeBanner, normalizeControls } from './appControls';

const HOUR = 3_600_000;
const now = Date.parse('2027-01-09T20:00:00Z');

test('only known pages that are really off are off', () => {
  const controls = normalizeControls({ off: { predict: true, admin: true, clubs: 'yes' } });
  expect(['predict', 'admin', 'clubs'].filter(page => isPageOff(controls, page))).toEqual([
    'predict',
  ]);
  expect(isPageOff(null, 'predict')).toBe(false);
});

test('maintenance needs a true, and always has a sentence', () => {
  expect(normalizeControls({ maintenance: { on: 'true', text: ' <> ' } }).maintenance).toEqual({
    on: false,
    text: 'Trovalo is being updated. Back in a few minutes.',
  });
});

test.each([
  ['one hour, after 30 minutes', makeBanner('x', 'info', now, 1), 0.5, true],
  ['one hour, after two', makeBanner('x', 'info', now, 1), 2, false],
  ['pinned', makeBanner('x', 'warn', now, 'pin'), 999, true],
  ['a length that is no number lasts a day', makeBanner('x', 'info', now, 'long'), 23, true],
  ['and ends then', makeBanner('x', 'info', now, 'long'), 25, false],
  ['stored without an end', { text: 'old', id: String(now) }, 23, true],
  ['stored without an end, a day later', { text: 'old', id: String(now) }, 30, false],
  ['stored without a text', { text: ' <> ', pinned: true }, 0, false],
])('an announcement, %s', (_, stored, hoursLater, shown) => {
  const { banner } = normalizeControls({ banner: stored });
  expect(isBannerActive(banner, now + hoursLater * HOUR)).toBe(shown);
});

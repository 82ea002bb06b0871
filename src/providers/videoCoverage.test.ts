/*
 * Checks that coverage counts recent titles per club, in Arabic and Latin script, and sorts the
 * least covered club first.
 */
import { expect, test } from 'vitest';
import { videoCoverage } from './videoCoverage';

const HOUR = 3_600_000;
const NOW = Date.parse('2026-11-20T12:00:00Z');

test('the clubs that the channels cover worst come first', () => {
  // The last video is 40 days old, outside the default 14 days, so Al Nassr ends with none.
  const items = [
    { title: 'ملخص مباراة الأهلي والزمالك', ts: NOW - HOUR, lang: 'ar' },
    { title: 'Al Ahly 2-0 Pyramids highlights', ts: NOW - 2 * HOUR, lang: 'en' },
    { title: 'Al Nassr highlights', ts: NOW - 40 * 24 * HOUR },
  ];
  const known = { arabicName: true };
  expect(videoCoverage(items, ['Al Ahly', 'Al Nassr'], { now: NOW })).toEqual([
    { name: 'Al Nassr', total: 0, langs: {}, newest: null, level: 'none', ...known },
    {
      name: 'Al Ahly',
      total: 2,
      langs: { ar: 1, en: 1 },
      newest: NOW - HOUR,
      level: 'thin',
      ...known,
    },
  ]);
  // Without a club list the 18 star clubs are used.
  expect(videoCoverage(items, undefined, { now: NOW })).toHaveLength(18);
});

import { expect, test } from 'vitest';
import { formatSize, PICTURE_STORAGE_LIMIT, summarizeStorage } from './storageUsage';

test('uploads count, links don’t, and a picture without a known size gets an assumed one', () => {
  const rivalry = Object.fromEntries(Array.from({ length: 10 }, (_, id) => [id, { blob: true }]));
  const starPicks = { a: { blob: true, bytes: 5000 }, b: { url: 'https://x' }, c: 'odd' };
  const { items, total, percent } = summarizeStorage({ starPicks, rivalry, clubArt: null });
  expect(items.map(({ count, bytes }) => [count, bytes])).toEqual([
    [0, 0],
    [1, 5000],
    [0, 0],
    [10, 600_000],
  ]);
  expect([formatSize(600_000), formatSize(total), percent]).toEqual(['586 KB', '591 KB', 0.1]);
});

test('more than full counts as full', () => {
  const clubArt = { a: { blob: true, bytes: 2 * PICTURE_STORAGE_LIMIT } };
  expect(summarizeStorage({ clubArt }).percent).toBe(100);
});

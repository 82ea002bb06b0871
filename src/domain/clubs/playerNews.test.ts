/*
 * Checks how the headlines of several teams become one player's list: filtered by name, merged by
 * link and sorted by time.
 */
import { expect, test } from 'vitest';
import { collectPlayerNews, type NewsFeed } from './playerNews';

test('a headline of two teams is listed once, as the first told it, newest first', () => {
  const shared = { title: 'Salah saves Liverpool', link: 'https://a.example/1', ts: 5 };
  const feeds: NewsFeed[] = [
    {
      label: 'Liverpool',
      kind: 'club',
      items: [
        { title: 'Salah undated', link: 'https://a.example/0' },
        shared,
        { title: 'Salah without a link', link: '' },
        { title: 'A new stand', link: 'https://a.example/2', ts: 9 },
      ],
    },
    { label: 'Wales', kind: 'national' },
    {
      label: 'Egypt',
      kind: 'national',
      items: [
        { ...shared, title: 'Salah, told again' },
        { title: 'Salah is captain', link: 'https://a.example/3', ts: 7 },
      ],
    },
  ];
  // The stand story has the latest time, 9, but does not name him. The rest sort as 7, 5 and 0,
  // since a missing time counts as 0. The shared link keeps its first title and gains Egypt in
  // `via`.
  const news = collectPlayerNews({ name: 'Mohamed Salah' }, feeds);
  expect(news.map(item => [item.title, item.via.map(feed => feed.label)])).toEqual([
    ['Salah is captain', ['Egypt']],
    ['Salah saves Liverpool', ['Liverpool', 'Egypt']],
    ['Salah undated', ['Liverpool']],
  ]);
  expect(collectPlayerNews({ name: 'Mohamed Salah' })).toEqual([]);
});

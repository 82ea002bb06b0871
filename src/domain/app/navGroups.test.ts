/*
 * Checks the bottom bar and tab strip that buildNav derives from the page list, the open page and
 * the remembered pages. The expected texts come from draw, which writes the result as two short
 * strings, and the last test compares the real groups with the real pages.
 */
import { expect, test } from 'vitest';
import { buildNav, type LastPages, NAV_GROUPS } from './navGroups';
import { navPages, visiblePages } from './pages';

const PLAYER = { isOwner: false, roles: [] };
/**
 * This viewer has no seesGames, so the games page is missing and its group never shows in the bars
 * below.
 */
const pages = navPages(visiblePages(PLAYER, null));

/** Items as "group>target", the open one in capitals; then the strip, its open tab in capitals. */
const draw = (current: string, last: LastPages = {}, listed = pages): [string, string] => {
  const { items, strip } = buildNav(listed, current, last);
  const mark = (text: string, active: boolean): string => (active ? text.toUpperCase() : text);
  return [
    items.map(({ label, target, active }) => mark(`${label}>${target}`, active)).join(' '),
    strip?.tabs.map(({ id, active }) => mark(id, active)).join(' ') ?? '',
  ];
};

// A remembered page counts only while its group is closed: on "history" Predict leads back to
// "predict". The unknown page "gone" falls back to "fixtures", and "players" opens its group with
// no tab marked.
test.each<[string, LastPages, string, string]>([
  ['home', {}, 'HOME>HOME Predict>predict Matches>fixtures Explore>clubs Me>profile', ''],
  [
    'history',
    { predict: 'history' },
    'Home>home PREDICT>PREDICT Matches>fixtures Explore>clubs Me>profile',
    'predict HISTORY leaderboard',
  ],
  [
    'home',
    { predict: 'history', matches: 'gone' },
    'HOME>HOME Predict>history Matches>fixtures Explore>clubs Me>profile',
    '',
  ],
  [
    'room',
    {},
    'Home>home Predict>predict MATCHES>FIXTURES Explore>clubs Me>profile',
    'fixtures recap ROOMS',
  ],
  [
    'players',
    {},
    'Home>home Predict>predict Matches>fixtures EXPLORE>CLUBS Me>profile',
    'clubs my-players',
  ],
])('on %s with %o remembered', (current, last, items, strip) => {
  expect(draw(current, last)).toEqual([items, strip]);
});

test('a group with one page left goes by its name and needs no tabs', () => {
  const left = pages.filter(({ id }) => id === 'home' || id === 'leaderboard');
  expect(draw('leaderboard', {}, left)).toEqual(['Home>home LEADERBOARD>LEADERBOARD', '']);
});

test('every player page stands in exactly one group', () => {
  const grouped = NAV_GROUPS.flatMap(group => group.pages);
  // "games" is added by hand as this viewer lacks it. The grouped ids keep their duplicates, so a
  // page in two groups fails too.
  expect([...grouped].sort()).toEqual([...new Set([...pages.map(({ id }) => id), 'games'])].sort());
});

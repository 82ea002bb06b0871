import { expect, test } from 'vitest';
import { normalizeControls } from '../domain/app/appControls';
import { navPages, type Viewer, visiblePages } from '../domain/app/pages';
import { GAME_STAGES, GAMES, hasVisibleGames, visibleGames } from '../games/registry';
import { resolveRoute } from './resolveRoute';

const viewer = (...roles: string[]): Viewer => ({ isOwner: false, roles });
const OWNER: Viewer = { isOwner: true, roles: [] };
const ids = (list: readonly { id: string }[]): string => list.map(({ id }) => id).join(' ');

test.each([
  [
    'photo',
    'admin-hub admin-stars admin-clubs admin-cardstudio admin-cards admin-celebrations admin-cardlab admin-check',
  ],
  ['rivalry', 'admin-hub admin-cards admin-check admin-rivalries'],
  ['moderator', ''],
  ['gametester', ''],
])('the role %s opens [%s]', (role, tools) => {
  const pages = visiblePages(viewer(role), null).filter(page => page.adminOnly);
  expect(ids(pages)).toBe(tools);
  expect(ids(navPages(pages))).toBe(tools && 'admin-hub');
});

test('games are in the menu as soon as the viewer may see one of them', () => {
  const sees = (who: Viewer): [string, boolean] => [
    ids(visibleGames(who)),
    visiblePages({ ...who, seesGames: hasVisibleGames(who) }, null).some(
      ({ id }) => id === 'games',
    ),
  ];
  expect(sees(viewer())).toEqual(['', false]);
  expect(sees(viewer('moderator'))).toEqual(['domino', true]);
  expect(sees(OWNER)).toEqual(['demo domino', true]);
  expect(GAMES.every(game => GAME_STAGES.includes(game.stage))).toBe(true);
});

const controls = normalizeControls({ off: { predict: true, rooms: true } });

test.each([
  ['predict', viewer(), 'home', undefined, true],
  ['predict', OWNER, 'predict', undefined, false],
  ['room/2021/345', viewer(), 'room', '2021/345', true], // goes with the rooms
  ['clubs/57', viewer(), 'clubs', '57', false],
  ['players/Jos%C3%A9', viewer(), 'players', 'José', false],
  ['clubs/100%', viewer(), 'clubs', '100%', false], // no valid encoding
  ['nowhere', viewer(), 'home', undefined, false],
  ['admin-users', viewer('photo'), 'home', undefined, false],
])('the route %s', (route, who, page, arg, isOff) => {
  const pages = visiblePages(who, controls);
  const resolved = resolveRoute(route, pages, who, controls);
  expect([resolved.page.id, resolved.arg, resolved.isOff]).toEqual([page, arg, isOff]);
});

// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import type { Seat } from '../types';
import { DominoUI } from './DominoUI';

test('a six is two columns of three, whichever way the tile lies', () => {
  const places = (html: string) =>
    [...html.matchAll(/<circle cx="(\d+)" cy="(\d+)" r="8"/g)].map(([, x, y]) => `${x},${y}`);
  expect(places(DominoUI.tileSVG(6, 0, true))).toEqual(places(DominoUI.tileSVG(6, 0)));
  expect(places(DominoUI.tileSVG(0, 6))).toEqual([
    '127,27',
    '173,27',
    '127,50',
    '173,50',
    '127,73',
    '173,73',
  ]);
});

test.each([
  [{ name: 'Ra (bot)', bot: true }, '🌞', 'bot'],
  [{ name: '', bot: true }, '🤖', 'bot'],
  [{ name: '⚽ عمر' }, 'ع', 'init'],
  [{ name: '<b>' }, 'B', 'init'],
  [{ name: '' }, '?', 'init'],
])('the seat of %o shows %s', (seat, shown, look) => {
  const avatar = DominoUI.el(DominoUI.avatar({ avatar: '', bot: false, ...seat } as Seat))!;
  expect([avatar.textContent, avatar.className]).toEqual([shown, `dm-avatar ${look}`]);
});

test('markup in a name stays text', () => {
  const html = DominoUI.menuHTML({
    user: { uid: 'x', name: '<img src=x>' },
    daily: { done: true, res: 'win', streak: 3 },
  } as Parameters<typeof DominoUI.menuHTML>[0]);
  expect(html).toContain('&lt;img src=x&gt;');
  expect(html).toContain('Won today · Streak 3');
});

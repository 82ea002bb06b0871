import { expect, test } from 'vitest';
import { fantasyTiles } from './fantasyStats';
import { tiltVars } from './tiltVars';

test.each([
  ['Goalkeeper', { minutes: 90, cleanSheets: 0, saves: 4 }, ['Minutes', 'Clean sheets', 'Saves']],
  ['Central Midfield', { minutes: 90, cleanSheets: 0, saves: 0 }, ['Minutes']],
  ['Central Midfield', { goals: 0, cleanSheets: 2 }, ['Goals', 'Clean sheets']],
])('figures of a %s with %o', (position, fpl, labels) => {
  expect(fantasyTiles(fpl, position).map(([label]) => label)).toEqual(labels);
});

const at = (clientX: number, clientY: number, width = 100, pointerType = 'mouse') =>
  tiltVars({
    clientX,
    clientY,
    pointerType,
    currentTarget: { getBoundingClientRect: () => ({ left: 10, top: 0, width, height: 200 }) },
  } as never);

test('a card leans towards the pointer, but not towards a finger', () => {
  expect(at(110, 50)).toEqual({
    '--ry': '8.00deg',
    '--rx': '4.00deg',
    '--gx': '100%',
    '--gy': '25%',
  });
  expect(at(999, 100)).toMatchObject({ '--ry': '8.00deg', '--gx': '100%' });
  expect([at(20, 20, 0), at(20, 20, 100, 'touch')]).toEqual([null, null]);
});

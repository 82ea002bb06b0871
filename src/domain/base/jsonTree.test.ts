import { describe, expect, test } from 'vitest';
import {
  compareKeys,
  type Json,
  lastChildren,
  nodeAt,
  pathSteps,
  putNode,
  roundTrip,
  type TreeNode,
  toJson,
  toNode,
} from './jsonTree';

describe('a round trip through the tree', () => {
  test.each<[string, unknown, Json]>([
    ['null and empty values vanish', { a: null, b: [], c: {}, d: { e: null } }, null],
    ['false, 0 and empty text stay', { a: false, b: 0, c: '' }, { a: false, b: 0, c: '' }],
    ['a dense list stays a list', ['a', 'b'], ['a', 'b']],
    ['a hole reads as null', ['a', null, 'c'], ['a', null, 'c']],
    ['a list half empty becomes a record', ['a', null, null, 'd'], { 0: 'a', 3: 'd' }],
    ['dense number keys become a list', { 0: 'a', 1: 'b' }, ['a', 'b']],
    ['high ids stay a record', { 2021: true, 2014: true }, { 2014: true, 2021: true }],
  ])('%s', (_, value, stored) => {
    expect(roundTrip(value)).toEqual(stored);
  });

  test.each([
    ['a slash in a key', { 'a/b': 1 }],
    ['a key that names a prototype', JSON.parse('{"__proto__": {"x": 1}}')],
    ['a key that the client stumbles over', { a: { hasOwnProperty: 1 } }],
    ['a number without end', { a: Number.POSITIVE_INFINITY }],
  ])('%s is refused', (_, value) => {
    expect(() => toNode(value)).toThrow();
  });
});

test('keys: whole numbers by value, then texts by code unit', () => {
  expect(['b', '10', 'B', '9', '01', '4294967296'].sort(compareKeys)).toEqual([
    '01',
    '9',
    '10',
    '4294967296',
    'B',
    'b',
  ]);
});

test('a path with a forbidden step has no steps', () => {
  expect(pathSteps('/app_data/users/')).toEqual(['app_data', 'users']);
  expect(pathSteps('a/__proto__/b')).toBeNull();
  expect(pathSteps('a/b.c')).toBeNull();
});

test('putting and removing keeps no empty branch, and removing below a leaf keeps the leaf', () => {
  let root: TreeNode | null = putNode(null, ['a', 'b'], 1);
  root = putNode(root, ['a', 'c'], 2);
  root = putNode(root, ['a', 'b', 'x'], null);
  expect(toJson(root)).toEqual({ a: { b: 1, c: 2 } });
  root = putNode(root, ['a', 'b'], null);
  root = putNode(root, ['a', 'c'], null);
  expect(root).toBeNull();
});

test('the last children are those with the highest keys', () => {
  const room = toNode({ '9': 'c', a1: 'd', '10': 'b', a2: 'e' });
  expect(toJson(lastChildren(room, 2))).toEqual({ a1: 'd', a2: 'e' });
  expect(nodeAt(room, ['9'])).toBe('c');
});

import { expect, test } from 'vitest';
import { encodeNameKey } from './roleKey';

test.each([
  [' Salma ', 'Salma'],
  ['a.b c', 'a%2Eb%20c'],
  ['محمدمحمدمحمد', encodeURIComponent('محمدمحمدمحمد')], // 72 characters: as it always was
])('%j lies at %s', (name, key) => {
  expect(encodeNameKey(name)).toBe(key);
});

test('long names that begin alike have keys of their own', () => {
  const start = 'محمدعبدالرحمنأحمد';
  const keys = ['علي', 'عمر'].map(end => encodeNameKey(start + end));
  expect(new Set(keys).size).toBe(2);
  expect(keys.map(key => key.length)).toEqual([80, 80]);
});

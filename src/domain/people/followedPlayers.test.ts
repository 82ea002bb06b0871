/*
 * Checks how loosely a name may match a followed player: equal after cleaning, or the same first
 * letter and a long enough surname.
 */
import { expect, test } from 'vitest';
import { isFollowedPlayer } from './followedPlayers';

test.each([
  [true, 'Mohamed Salah'],
  [true, 'M. Salah'],
  [true, 'MOHAMED SALÁH'],
  [false, 'Salah'], // another first letter
  [false, 'Hamdy Salah'],
  [true, 'Heung-min Son'],
  [false, 'H. Son'], // three letters say too little
  [false, ''],
])('%j: %s', (followed, name) => {
  expect(isFollowedPlayer([{ name: 'Mohamed Salah' }, 'Heung-min Son'], name)).toBe(followed);
});

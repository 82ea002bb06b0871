/*
 * Asks `squadPhotoMatcher` for players by differently written names. Each link is made from a
 * player's first name, so the link that comes back tells who was found, and null means nobody or
 * more than one.
 */
import { expect, test } from 'vitest';
import { squadPhotoMatcher } from './squadPhotos';

const photoOf = (name: string) => `https://pictures.example/${name.split(' ')[0]}.png`;
const squad = [
  'Vinícius José Júnior',
  'Ahmed Fathi',
  'Mohamed Fathi Saleh',
  'Karim Hassan',
  'Omar Hassan',
  'Lee Ito',
].map(name => ({ name, photo: photoOf(name) }));

test.each([
  ['vinicius jose junior', 'Vinícius'], // the same letters
  ['Vinicius Jose', 'Vinícius'], // one name holds the other
  ['A. Júnior', 'Vinícius'], // the last name
  ['Hassan', null], // two of them
  ['M. Saleh', 'Mohamed'],
  ['X. Ito', null], // three letters tell too little
  ['محمد', null],
  ['', null],
])('%s has the photo of %s', (name, player) => {
  const photo = squadPhotoMatcher(squad)(name);
  expect(photo).toBe(player && photoOf(player));
});

test('two names that hold the asked one leave it to the last name', () => {
  const players = ['Ahmed Fathi', 'Ahmed Fathi Saleh'].map(name => ({
    name,
    photo: photoOf(name),
  }));
  expect(squadPhotoMatcher(players)('hmed Saleh')).toBe(photoOf('Ahmed'));
  // Both names hold "Fathi" and both have it as a word, so neither step leaves a single player.
  expect(squadPhotoMatcher(players)('Fathi')).toBeNull();
});

test('players without a photo that may be shown do not count', () => {
  const players = [
    { name: 'Karim Hassan', photo: 'http://pictures.example/Karim.png' },
    { name: 'Omar Hassan', photo: photoOf('Omar Hassan') },
    { name: null, photo: photoOf('nobody') },
    null,
  ];
  // Karim's entry is left out before any matching; if he counted, two Hassans would give null.
  expect(squadPhotoMatcher(players)('Hassan')).toBe(photoOf('Omar'));
  expect(squadPhotoMatcher(null)('Hassan')).toBeNull();
});

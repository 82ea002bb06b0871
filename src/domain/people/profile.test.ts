import { expect, test } from 'vitest';
import { presetById } from './avatarPresets';
import { type Favourite, normalizeProfile, toggleFavourite } from './profile';

const favourites = (count: number): Favourite[] =>
  Array.from({ length: count }, (_, place) => ({ id: String(place + 1), name: `Club ${place}` }));

test.each([
  [
    { type: 'preset', id: 'p7' },
    { type: 'preset', id: 'p7' },
  ],
  [
    { type: 'preset', id: 'p99' },
    { type: 'preset', id: 'p1' },
  ],
  [{ id: 'p3' }, { type: 'preset', id: 'p3' }],
  [{ type: 'photo', id: 'p3' }, { type: 'photo' }],
  [undefined, { type: 'preset', id: 'p1' }],
])('the avatar %j reads %j', (raw, avatar) => {
  expect(normalizeProfile({ avatar: raw }).avatar).toEqual(avatar);
});

test('presets take the six gradients in turn', () => {
  expect([presetById('p7'), presetById('p12')]).toEqual([
    { id: 'p7', emoji: '🐺', from: '#00e5b4', to: '#0a7a6b' },
    { id: 'p12', emoji: '🦈', from: '#ff6b9d', to: '#8e1b4f' },
  ]);
});

test.each([
  ['I watch https://spam.example/x every day', 'I watch every day'],
  ['See WWW.spam.example', 'See'],
  ['ht<tps://spam.example hi', 'hi'], // hidden by a bracket
  ['a'.repeat(150), 'a'.repeat(140)],
  [`Z${'\u0301'.repeat(99)} hi`, `Z${'\u0301'.repeat(4)} hi`], // a tower over the lines above
])('the bio %j reads %j', (bio, clean) => {
  expect(normalizeProfile({ bio }).bio).toBe(clean);
});

test('interests are known ones, once each, six at most', () => {
  const interestsOf = (interests: string[]) => normalizeProfile({ interests }).interests;
  expect(interestsOf(['kits', 'kits', 'cooking', 'tactics'])).toEqual(['kits', 'tactics']);
  expect(
    interestsOf(['kits', 'stats', 'women', 'youth', 'legends', 'derbies', 'tactics']),
  ).toHaveLength(6);
});

test('favourites: bad ids and links go, early profiles had a single one', () => {
  const profile = normalizeProfile({
    favClub: { id: 57, name: '<Arsenal>', crest: 'http://crests.example/57.png' },
    // A look-up would find this id in every record.
    favClubs: [{ id: 'toString', name: 'Trap' }],
    favPlayers: [{ id: 'a b', name: 'Nobody' }, ...favourites(30), { id: '1', name: 'Twice' }],
  });
  expect(profile.favClubs).toEqual([{ id: '57', name: 'Arsenal' }]);
  expect(profile.favPlayers).toHaveLength(25);
});

test('a tap adds a favourite or takes it away; a full list stays', () => {
  const full = favourites(25);
  expect(toggleFavourite(full, { id: 99 })).toBe(full);
  expect(toggleFavourite(full, { id: 3 }).map(({ id }) => id)).not.toContain('3');
  expect(toggleFavourite([], { id: 99 })).toEqual([{ id: '99', name: '' }]);
});

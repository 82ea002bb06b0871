import { expect, test } from 'vitest';
import {
  applyClubFacts,
  currentFactValue,
  factsCompleteness,
  validateClubFacts,
} from './clubFacts';

test.each([
  [{ capacity: '60,704' }, { capacity: 60704 }],
  [{ capacity: '499' }, 'Stadium capacity: a whole number from 500 to 200000'],
  [{ founded: '18.5' }, 'Founded (year): a whole number from 1800 to 2100'],
  [{ website: ' HTTP://club.example/a ' }, { website: 'https://club.example/a' }],
  [{ website: 'club.example' }, 'Website must start with https://'],
  [{ venue: ' A <b>  ground ', colors: ' ' }, { venue: 'A b ground' }],
  [{ venue: '<>' }, {}],
])('%j', (input, outcome) => {
  const { ok, value, errors } = validateClubFacts(input);
  expect(ok ? value : Object.values(errors)[0]).toEqual(outcome);
});

test('typed facts complete the club’s own data', () => {
  const club = { venue: 'Old', colors: '#ff0000', coach: { name: 'A', nationality: 'Egypt' } };
  expect(currentFactValue(club, 'colors')).toBe('');
  expect(factsCompleteness(club)).toBe(38);
  const typed = applyClubFacts(club, { colors: 'Red / White', coachName: 'B', by: 'Lina' });
  expect(typed).toEqual({
    venue: 'Old',
    colors: 'Red / White',
    coach: { name: 'B', nationality: 'Egypt' },
  });
  expect(factsCompleteness(typed)).toBe(50);
});

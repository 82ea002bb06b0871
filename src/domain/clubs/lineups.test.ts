import { expect, test } from 'vitest';
import { withLineupPhotos } from './lineups';

const photo = 'https://pictures.example/salah.png';

test('players get the picture that their own club’s squad has of them', () => {
  const lineups = {
    home: { formation: '4-3-3', starters: [{ name: 'M. Salah', n: 11 }, { name: 'Nobody' }] },
    away: { starters: [{ name: 'M. Salah' }], subs: [{ name: 'Mohamed Salah' }] },
  };
  const squads = { home: [{ id: 1, name: 'Mohamed Salah', photo }] };
  expect(withLineupPhotos(lineups, squads)).toEqual({
    home: {
      formation: '4-3-3',
      starters: [{ name: 'M. Salah', n: 11, img: photo }, { name: 'Nobody' }],
      subs: [],
    },
    away: { ...lineups.away },
  });
  expect(withLineupPhotos({ home: lineups.home }, {})?.away).toBeUndefined();
  expect(withLineupPhotos(null, squads)).toBeNull();
});

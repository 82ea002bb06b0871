import { expect, test } from 'vitest';
import { starPicture } from './starPicture';

const PHOTO = 'https://photos.test/arden.jpg';
const OLDER = 'https://photos.test/older.jpg';
const LEAGUE = 'https://resources.premierleague.com/premierleague/photos/players/250x250/p1.png';
const STORED = 'data:image/png;base64,AAAA';

const plain = (src: string) => ({ kind: 'plain', src });
const cut = (src: string, otherwise: unknown = null) => ({ kind: 'cut', src, otherwise });

test.each([
  ['a trusted photo as it is', { photo: STORED, trusted: true }, plain(STORED)],
  ["a league's cut-out as it is", { photo: LEAGUE }, plain(LEAGUE)],
  ['another photo cut out', { photo: PHOTO }, cut(PHOTO)],
  ['the older photo where that fails', { photo: PHOTO, alt: OLDER }, cut(PHOTO, cut(OLDER))],
  ['the older one as it is', { photo: PHOTO, alt: LEAGUE }, cut(PHOTO, plain(LEAGUE))],
  ['the crest for a stored photo that nobody checked', { photo: STORED, alt: OLDER }, null],
  ['the crest without a photo', { alt: OLDER }, null],
])('shows %s', (_, star, picture) => {
  expect(starPicture({ name: 'Tom Arden', ...star })).toEqual(picture);
});

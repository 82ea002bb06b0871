/*
 * Checks which picture of a player is shown, from the link rules through the owner's decisions to
 * the notes about old pictures. An entry is looked up by id or name, its status picks the picture,
 * and the link rules can still turn that picture down. Flagged and chosen links are kept in module
 * state of photoLinks, so one test can affect the next.
 */
import { afterEach, expect, test } from 'vitest';
import { photoStaleNote, photoTimeFromUrl, seasonStart } from './photoAge';
import { isAcceptablePhoto, setFlaggedPhotos } from './photoLinks';
import {
  checkPlayerId,
  choosePlayerPhoto,
  findPhotoEntry,
  type PlayerPhotoEntry,
  type PlayerPhotoIndex,
  playerPhotoKey,
  resolvePlayerPhoto,
} from './playerPhotos';

const PICTURE = 'data:image/png;base64,AAAA';
const OWN = 'https://a.test/own.png';

// Clears the flags only. Links accepted as chosen stay accepted for the whole run, so the test of
// a chosen picture uses a link that no other test expects to be refused.
afterEach(() => setFlaggedPhotos({}));

// The long data link differs from PICTURE only in its length, so its size is what rules it out.
// "notwikimedia.org" passes because a listed domain must follow a dot.
test.each([
  [OWN, true],
  [PICTURE, true],
  [`data:image/png;base64,${'A'.repeat(180_000)}`, false],
  ['https://upload.wikimedia.org/x.png', false],
  ['https://notwikimedia.org/x.png', true],
  ['https://a.test/flagged.png', false],
  ['http://a.test/own.png', false],
])('%.40s may be shown: %s', (photo, shown) => {
  setFlaggedPhotos({ 7: 'https://a.test/flagged.png' });
  expect(isAcceptablePhoto(photo)).toBe(shown);
});

test('the statistics know a photo first, unless it is flagged', () => {
  const player = { id: 7, photo: OWN };
  const extra = { 7: { photo: 'https://a.test/extra.png' } };
  expect(choosePlayerPhoto(player, extra)).toBe(extra[7].photo);
  // Flags go by link; the id is not compared. With the extra picture refused, the choice falls
  // back to the squad's own.
  setFlaggedPhotos({ 7: extra[7].photo });
  expect(choosePlayerPhoto(player, extra)).toBe(OWN);
  expect(choosePlayerPhoto(null, extra)).toBeNull();
});

test('an entry is found by id, else by name on the same side', () => {
  const index = {
    7: { status: 'hidden', name: 'Tom Arden' },
    n_9: { status: 'replaced', name: 'Tóm Arden', national: true },
    11: { status: 'hidden', name: 'محمد' },
  } as const;
  expect(findPhotoEntry({ id: 7, name: 'Other' }, index)?.key).toBe('7');
  expect(findPhotoEntry({ id: 8, name: 'tom arden' }, index)?.key).toBe('7');
  expect(findPhotoEntry({ name: 'Tom Arden', national: true }, index)?.key).toBe('n_9');
  // Entries whose name gives an empty key are left out of the name lookup; otherwise all such
  // players of one side would share the key "c:" and get each other's entry.
  expect(findPhotoEntry({ id: 8, name: 'أحمد' }, index)).toBeNull(); // no letters, no match
});

test.each<[PlayerPhotoEntry | undefined, string | null]>([
  [undefined, OWN],
  [{ status: 'hidden' }, null],
  [{ status: 'replaced', url: 'https://a.test/new.png' }, 'https://a.test/new.png'],
  [{ status: 'replaced', url: 'http://a.test/new.png' }, OWN],
  [{ status: 'replaced', blob: true }, PICTURE],
])('entry %o shows %s', (entry, photo) => {
  const index: PlayerPhotoIndex = entry ? { 7: entry } : {};
  // The stored picture is on offer in every row, but only an entry with `blob` may use it. A
  // replacement link that is not secure falls back to the own photo instead of hiding it.
  expect(resolvePlayerPhoto({ id: 7, photo: OWN }, index, { 7: PICTURE })).toBe(photo);
});

test('a picture that an editor chose may be shown, wherever it comes from', () => {
  const url = 'https://upload.wikimedia.org/chosen.png';
  expect(isAcceptablePhoto(url)).toBe(false);
  // Resolving has a side effect: it records the link as chosen, which is why the same check before
  // and after gives different answers. A later flag still wins over that.
  expect(resolvePlayerPhoto({ id: 7 }, { 7: { status: 'replaced', url } })).toBe(url);
  expect(isAcceptablePhoto(url)).toBe(true);
  setFlaggedPhotos({ 7: url });
  expect(isAcceptablePhoto(url)).toBe(false);
});

test('a stored picture that is not loaded yet leaves the own photo', () => {
  const index = { 7: { status: 'replaced', blob: true } } as const;
  expect(resolvePlayerPhoto({ id: 7, photo: OWN }, index, {})).toBe(OWN);
});

test('no entry is written for a player without an id', () => {
  expect(checkPlayerId(playerPhotoKey({ id: 7, national: true }))).toBe('n_7');
  expect(() => checkPlayerId(playerPhotoKey({ name: 'Tom' }))).toThrow('Invalid player id');
});

const NOW = Date.parse('2026-03-01');

// The name needs 3 to 12 characters before the ten digits, so "img" fits and "p" does not.
test.each([
  ['https://a.test/img1700000000.png', 1_700_000_000_000],
  ['https://a.test/p1700000000.png', null],
  ['https://a.test/img1300000000.png', null], // before 2015
  ['https://a.test/img1900000000.png', null], // still to come
])('upload time of %s: %s', (url, time) => {
  expect(photoTimeFromUrl(url, NOW)).toBe(time);
});

test('a season starts in July, and older decisions and pictures are noted', () => {
  const start = Date.parse('2025-07-01');
  expect(seasonStart(Date.parse('2026-06-30T23:59Z'))).toBe(start);
  expect(seasonStart(Date.parse('2026-07-01'))).toBe(Date.parse('2026-07-01'));
  const old = 'https://a.test/img1700000000.png';
  expect(photoStaleNote({ status: 'approved', ts: start - 1 }, old, NOW)).toBe(
    'Checked before this season started',
  );
  // The limit itself belongs to the new season. Once there is a record the link is not looked at,
  // so even this old picture gets no note.
  expect(photoStaleNote({ status: 'approved', ts: start }, old, NOW)).toBeNull();
  expect(photoStaleNote(null, old, NOW)).toBe('Picture is from a previous season');
});

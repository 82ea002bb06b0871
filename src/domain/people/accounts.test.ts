/*
 * Pins the messages for a faulty new name and the names that nobody may register.
 */
import { expect, test } from 'vitest';
import { isReservedName, usernameFault } from './accounts';

const UNSEEN = 'Username cannot contain invisible characters.';

// The first fault found is the one reported: "a/b:c" breaks two rules but hears of the slash. The
// last row has 21 characters, so it passes the length check and reaches the one for accents.
test.each([
  ['Anna', null],
  ['محمد صلاح', null],
  ['José ⚽', null],
  ['A', 'Username must be 2-24 characters.'],
  ['a/b:c', 'Username cannot contain . $ # [ ] / characters.'],
  ['a:b', 'Username cannot contain : characters.'],
  ['An\u200Bna', UNSEEN], // no width
  ['\u202EannA', UNSEEN], // written backwards
  ['An\u00A0na', UNSEEN], // another blank
  ['\u3164\u3164', UNSEEN], // a letter without ink
  ['An\uD800na', UNSEEN], // half a character
  ['مُحَمَّد', null],
  ['Việt'.normalize('NFD'), null],
  [`A${'\u0301'.repeat(20)}`, 'Username has too many accents on one letter.'],
])('%j as a new name: %s', (name, fault) => {
  expect(usernameFault(name)).toBe(fault);
});

// Each word is also tested alone, which catches "official" beside the name; extra letters at the
// end make another name.
test.each([
  ['ostrand', true],
  ['0strand', true],
  ['Оstrаnd', true], // two Cyrillic letters
  ['ＯＳＴＲＡＮＤ', true],
  ['Ós-trand_ 2', true],
  ['OSTЯAND', true],
  ['O$trand', true],
  ['Osttrand', true],
  ['ᴏꜱᴛʀᴀɴᴅ', true],
  ['Ostrand official', true],
  ['Ostrander', false],
  ['Oscar', false],
  ['Strand', false],
  ['__check', true],
])('%s is kept from everybody: %s', (name, isReserved) => {
  expect(isReservedName(name)).toBe(isReserved);
});

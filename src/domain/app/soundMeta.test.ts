/*
 * Pins the list of sound keys, the repair of stored sound entries and the check of stored WAV
 * clips.
 */
import { expect, test } from 'vitest';
import { isWavDataUrl, normalizeSoundMeta, SOUND_KEYS, SOUND_MAX_CHARS } from './soundMeta';

test('the big club competitions and the home league have a goal sound of their own', () => {
  expect(SOUND_KEYS.filter(key => key.startsWith('goal-'))).toEqual([
    'goal-2021',
    'goal-2014',
    'goal-2002',
    'goal-2019',
    'goal-2015',
    'goal-2001',
    'goal-2146',
    'goal-9001',
  ]);
  expect(SOUND_KEYS).toHaveLength(18);
});

// Volume is held between 0.05 and 1, and the name loses its < and " before it is cut to 40. The
// text 'true' does not count as on, so that entry is dropped, as is the unknown key goal-77 in
// each row.
test.each([
  [{ on: true }, { on: true, v: 1, vol: 1, name: '' }],
  [
    { on: true, v: 9, vol: 0.01 },
    { on: true, v: 9, vol: 0.05, name: '' },
  ],
  [
    { on: true, vol: 3, name: `<"${'a'.repeat(50)}` },
    { on: true, v: 1, vol: 1, name: 'a'.repeat(40) },
  ],
  [{ on: 'true' }, undefined],
])('the entry %j', (raw, entry) => {
  expect(normalizeSoundMeta({ goal: raw, 'goal-77': { on: true } })).toEqual(
    entry ? { goal: entry } : {},
  );
});

const clip = (payload: string): string => `data:audio/wav;base64,${payload}`;

// The limit counts the whole text, prefix included, and a clip of exactly that length still
// passes.
test.each([
  [true, clip('UklGRg==')],
  [false, clip('')],
  [false, clip('UklG-g==')],
  [false, clip('UklG\n')],
  [false, 'data:audio/mpeg;base64,UklG'],
  [true, clip('').padEnd(SOUND_MAX_CHARS, 'A')],
  [false, clip('').padEnd(SOUND_MAX_CHARS + 1, 'A')],
])('a stored clip: %j', (valid, text) => {
  expect(isWavDataUrl(text)).toBe(valid);
});

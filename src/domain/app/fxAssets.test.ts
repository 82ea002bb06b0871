/*
 * Checks how stored upload entries come out of normalizeFxAssets: the first test covers the repair
 * of odd fields, the table the entries that vanish altogether.
 */
import { expect, test } from 'vitest';
import { normalizeFxAssets } from './fxAssets';

const url = 'https://files.example/a.webp';

// Gold loses its opacity because only layers keep a look. On layer1 an opacity of 0 counts as
// unset and gives 0.8, while 5 on layer2 is cut to 1.
test('replaced files keep what they are, layers also how they are laid over the card', () => {
  expect(
    normalizeFxAssets({
      gold: { url, kind: 'gif', name: '<b>Gold', v: 5, opacity: 0.5 },
      layer1: { url, kind: 'video', opacity: 0, blend: 'multiply', when: 'hover' },
      layer2: { url, opacity: 5, blend: 'normal', when: 'charge' },
    }),
  ).toEqual({
    gold: { url, kind: 'image', name: 'bGold', v: 5 },
    layer1: { url, kind: 'video', name: '', v: 0, blend: 'screen', opacity: 0.8, when: 'lock' },
    layer2: { url, kind: 'image', name: '', v: 0, blend: 'normal', opacity: 1, when: 'charge' },
  });
});

// The long link has 8 + 781 = 789 characters, one above the limit.
test.each([
  ['an insecure link', { bolt: { url: 'http://files.example/a.mp4' } }],
  ['a link with a space', { bolt: { url: 'https://files.example/a b.mp4' } }],
  ['a link that could end a quoted text', { bolt: { url: 'https://files.example/a"b.mp4' } }],
  ['a link that is too long', { bolt: { url: `https://${'a'.repeat(781)}` } }],
  ['an unknown slot', { thunder: { url } }],
  ['no record', null],
])('%s is dropped', (_, raw) => {
  expect(normalizeFxAssets(raw)).toEqual({});
});

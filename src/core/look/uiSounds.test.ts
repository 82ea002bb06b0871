// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import { installUiSounds, uiSoundFor } from './uiSounds';

const soundIn = (html: string): string | null => {
  document.body.innerHTML = html;
  return uiSoundFor(document.querySelector('i'));
};

test.each([
  ['<button class="pick"><i></i></button>', 'pick'],
  ['<a class="bn-item"><i></i></a>', 'tab'],
  ['<button class="btn"><i></i></button>', 'tap'],
  ['<div class="btn"><a class="tab"><i></i></a></div>', 'tab'],
  // The order of the rules decides, not which one is nearer.
  ['<div class="tab"><a class="btn"><i></i></a></div>', 'tab'],
  ['<button class="btn" disabled><i></i></button>', null],
  ['<div class="btn"><div class="pick" aria-disabled="true"><i></i></div></div>', null],
  ['<div class="mcard-foot"><button class="pick"><i></i></button></div>', null],
  ['<div data-no-ui-sound><button class="btn"><i></i></button></div>', null],
  ['<p><i></i></p>', null],
])('%s sounds like %s', (html, sound) => {
  expect(soundIn(html)).toBe(sound);
});

test('a player that fails does not disturb the click', () => {
  const play = vi.fn(() => {
    throw new Error('no audio');
  });
  const stop = installUiSounds(document, play);
  document.body.innerHTML = '<button class="btn"></button>';
  const button = document.querySelector('button')!;
  button.click();
  stop();
  button.click();
  expect(play.mock.calls).toEqual([['tap']]);
});

// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { expect, test } from 'vitest';
import { followLine } from '../line/line';
import { ClubBadge } from './ClubBadge';

test('a crest that fails gives way to the letter, until there is a new one', () => {
  const page = document.createElement('div');
  const letter = () => page.querySelector('[role=img]')?.getAttribute('data-letters');
  const show = (src?: string) => act(() => render(<ClubBadge src={src} name="arsenal" />, page));
  show('https://a.test/1.svg');
  act(() => {
    page.querySelector('img')?.dispatchEvent(new Event('error'));
  });
  expect(letter()).toBe('A');
  expect(page.querySelector('[role=img]')?.getAttribute('aria-label')).toBe('arsenal');
  show('https://a.test/2.svg');
  expect(page.querySelector('img')?.getAttribute('src')).toBe('https://a.test/2.svg');
  show();
  expect(letter()).toBe('A');
});

test('a crest that was lost with the line is asked for when that is back, but not for ever', async () => {
  let tell!: (connected: boolean) => void;
  followLine(watch => {
    tell = watch;
  });
  const page = document.createElement('div');
  await act(() => render(<ClubBadge src="https://a.test/1.svg" name="arsenal" />, page));
  let asked = 0;
  for (let tunnel = 1; tunnel <= 5; tunnel += 1) {
    await act(() => tell(false));
    const picture = page.querySelector('img');
    if (picture) asked += 1;
    await act(() => void picture?.dispatchEvent(new Event('error')));
    expect(page.querySelector('img')).toBeNull();
    await act(() => tell(true));
  }
  expect(asked).toBe(3);
});

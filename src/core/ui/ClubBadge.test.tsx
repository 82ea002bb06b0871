// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { expect, test } from 'vitest';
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

// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import { DEFAULT_BRAND } from '../../domain/app/brand';
import { setBrand } from './brandDisplay';

const head = () =>
  ['link[rel=icon]', 'link[rel=apple-touch-icon]', 'link[rel=manifest]'].map(selector =>
    document.querySelector(selector)?.getAttribute('href'),
  );

test('a brand changes the page’s head, and the built-in one restores everything', () => {
  document.head.innerHTML = `
    <link rel="icon" href="/logo.svg" type="image/svg+xml">
    <link rel="apple-touch-icon" href="/icons/i180.png">
    <link rel="manifest" href="/api/manifest">`;
  const before = head();

  setBrand({ name: 'Derby & Co', color: '#112233', hasLogo: true, v: 7 });
  expect(document.title).toBe('Derby & Co');
  expect(head()).toEqual([
    '/api/brand-icon?k=i32&v=7',
    '/api/brand-icon?k=i180&v=7',
    '/api/manifest?n=Derby%20%26%20Co&v=7',
  ]);

  setBrand(DEFAULT_BRAND);
  expect(head()).toEqual(before);
  expect(document.querySelector('link')?.type).toBe('image/svg+xml');
});

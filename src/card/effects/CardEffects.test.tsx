// @vitest-environment happy-dom
import { render } from 'preact';
import { afterEach, expect, test } from 'vitest';
import { type CardStyle, normalizeCardStyle } from '../../domain/app/cardStyles';
import type { FxAssets } from '../../domain/app/fxAssets';
import { syncFxAssets } from '../../effects/fxAssets';
import { CardFx } from './CardEffects';

const page = document.createElement('div');
afterEach(() => render(null, page));

const draw = (style: Partial<CardStyle>, props: { rival?: boolean; armed?: boolean } = {}) => {
  render(<CardFx style={normalizeCardStyle(style)} seed="m-1" {...props} />, page);
  return page.firstElementChild;
};

test('a clean card wears nothing', () => {
  expect(draw({ preset: 'clean' })).toBeNull();
});

test.each<[Partial<CardStyle>, boolean, string]>([
  [{ border: 'auto' }, false, 'b-spin'],
  [{ border: 'auto' }, true, 'b-none'], // a derby's card has a border of its own
  [{ border: 'pulse' }, true, 'b-pulse'],
  [{ border: 'pulse', edge: false }, false, 'b-none'],
])('%j, rival %s: %s', (style, rival, border) => {
  expect(draw(style, { rival })?.classList).toContain(border);
});

test('lightning and flashes wait until the pick is locked', () => {
  const style = { preset: 'storm' } as const;
  expect(
    draw(style, { armed: false })?.querySelector('.cfx-bolt, .cfx-hit, .cfx-flash'),
  ).toBeNull();
  const locked = draw(style, { armed: true });
  expect(locked?.querySelectorAll('.cfx-bolt')).toHaveLength(2);
  expect(locked?.querySelectorAll('.cfx-hit, .cfx-flash')).toHaveLength(2);
});

test('uploaded files take the place of the built-in ones, and layers join them', () => {
  const file = { kind: 'image', name: 'x', v: 1 } as const;
  const assets: FxAssets = {
    gold: { ...file, url: 'https://files.test/a(b).webp' },
    layer2: {
      ...file,
      url: 'https://files.test/c.webp',
      when: 'charge',
      blend: 'screen',
      opacity: 1,
    },
    layer3: {
      ...file,
      url: 'https://files.test/d.webp',
      when: 'lock',
      blend: 'screen',
      opacity: 1,
    },
  };
  syncFxAssets({
    subscribe(onValue) {
      onValue(assets);
      return () => {};
    },
  });
  const foil = draw({ preset: 'gold' })?.querySelector<HTMLElement>('.cfx-foil');
  expect(foil?.style.getPropertyValue('--picture')).toContain('a%28b%29.webp');
  const charged = draw({ preset: 'clash' });
  expect(charged?.querySelector('.cfx-charge')?.hasAttribute('style')).toBe(false);
  expect(charged?.querySelectorAll('.cfx-layer')).toHaveLength(1);
});

import { expect, test } from 'vitest';
import { type Brand, brandLogoUrl, normalizeBrand } from './brand';

test.each<[string, unknown, Partial<Brand>]>([
  ['nothing stored', null, { name: 'Trovalo', color: '#060d18', hasLogo: false, v: 0 }],
  ['tags and quotes go, words stay', { name: ' <b>Our</b>  "Cup" ' }, { name: 'Our Cup' }],
  ['a long name is cut', { name: 'a'.repeat(30) }, { name: 'a'.repeat(24) }],
  ['a name of nothing but tags', { name: '<i></i>' }, { name: 'Trovalo' }],
  ['colours are lowered', { color: '#AABBCC' }, { color: '#aabbcc' }],
  ['a colour by name', { color: 'red' }, { color: '#060d18' }],
  ['a logo has a version', { hasLogo: true }, { hasLogo: true, v: 1 }],
])('%s', (_, raw, brand) => {
  expect(normalizeBrand(raw)).toMatchObject(brand);
});

test('the logo is the brand’s own, or the app’s', () => {
  expect(brandLogoUrl(normalizeBrand({ hasLogo: true, v: 7 }), 'i32')).toBe(
    '/api/brand-icon?k=i32&v=7',
  );
  expect(brandLogoUrl(normalizeBrand({ v: 7 }))).toBe('/logo.svg');
});

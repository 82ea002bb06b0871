import { expect, test } from 'vitest';
import { BRAND_ICON_SIZES, DEFAULT_BRAND } from '../../domain/app/brand';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { createBrandStore } from './brandStore';
import { createControlStore } from './controlStore';

const ICONS = Object.fromEntries(
  BRAND_ICON_SIZES.map(size => [size, 'data:image/png;base64,AAAA']),
);
const OLD = { name: 'Old', color: '#102030', matchvideos: { 502: [{ title: 'Goal' }] } };

const setup = () => {
  const db = createMemoryAdapter({ app_data: { branding: OLD } });
  return { db, brand: createBrandStore(db), control: createControlStore(db) };
};

test('a new name, a logo and maintenance mode, set at once, leave each other and the videos alone', async () => {
  const { db, brand, control } = setup();
  const controls = await control.fetch();
  const [name, v] = await Promise.all([
    brand.saveName(' New <b>name</b> ', 'Ostrand'),
    brand.saveLogo(ICONS, '#ABCDEF', 'Ostrand'),
    control.save({ ...controls, maintenance: { on: true, text: 'Back soon' } }),
  ]);
  expect(await brand.fetch()).toEqual({ name, color: '#abcdef', hasLogo: true, v });
  expect(name).toBe('New name');
  expect((await control.fetch()).maintenance).toEqual({ on: true, text: 'Back soon' });
  expect(await db.get('app_data/branding/matchvideos')).toEqual(OLD.matchvideos);

  await brand.resetLogo('Ostrand');
  expect(await brand.fetch()).toMatchObject({ name, hasLogo: false, color: DEFAULT_BRAND.color });
  expect(await db.get('app_data/brandicons')).toBeNull();
});

test('a logo with an icon missing, or a blank name, changes nothing', async () => {
  const { db, brand } = setup();
  await expect(brand.saveLogo({ ...ICONS, m512: undefined }, '#000000', 'Ostrand')).rejects.toThrow(
    'The m512 icon is missing or too big. Try a simpler logo.',
  );
  await expect(brand.saveName(' <> ', 'Ostrand')).rejects.toThrow('Type a name first');
  expect(db.writes).toEqual([]);
});

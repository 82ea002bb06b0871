import { expect, test } from 'vitest';
import { normalizeCardStyle } from '../../domain/app/cardStyles';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { brokenStorage, createTestStorage } from '../device/testStorage';
import { createCardStyleStore } from './cardStyleStore';

const MINUTE = 60_000;
const GOLD = normalizeCardStyle({ preset: 'gold' });

const setup = (storage = createTestStorage()) => {
  const clock = { now: 1_000_000 };
  const db = createMemoryAdapter();
  const open = () => createCardStyleStore(db, { storage, now: () => clock.now });
  return { clock, db, open, styles: open() };
};

test('one read is enough for ten minutes, even for the next page, and a change shows at once', async () => {
  const { clock, db, open, styles } = setup();
  await styles.fetch();
  clock.now += 9 * MINUTE;
  await styles.fetch();
  await open().fetch();
  expect(db.reads).toHaveLength(1);
  await styles.set('leagues', 9001, GOLD, 'Lina');
  expect((await styles.fetch()).leagues).toEqual({ 9001: GOLD });
  clock.now += 10 * MINUTE;
  await styles.set('leagues', 9001, null);
  await styles.fetch({ fresh: true });
  expect(db.reads).toHaveLength(3);
  // The clock was ahead, and has been corrected.
  clock.now -= 60 * MINUTE;
  await styles.fetch();
  expect(db.reads).toHaveLength(4);
  expect(db.dump()).toBeNull();
});

test('a style that another editor has saved in the meantime is kept', async () => {
  const { styles, open } = setup();
  const fire = normalizeCardStyle({ preset: 'fire' });
  expect(await styles.set('special', null, GOLD, 'Lina', null)).toBe(true);
  expect(await open().set('special', null, fire, 'Anna', null)).toBe(false);
  expect((await styles.fetch()).special).toEqual(GOLD);
  expect(await open().set('special', null, fire, 'Anna', GOLD)).toBe(true);
});

test('without a connection, an old copy is used; without a copy, the failure is shown', async () => {
  const { clock, db, open, styles } = setup();
  const before = await styles.fetch();
  clock.now += 60 * MINUTE;
  db.get = () => Promise.reject(new Error('offline'));
  expect(await open().fetch()).toEqual(before);
  const elsewhere = createCardStyleStore(db, { storage: brokenStorage });
  await expect(elsewhere.fetch()).rejects.toThrow('offline');
});

test('a scope or key that could lead elsewhere is refused', async () => {
  const { db, styles } = setup();
  await expect(styles.set('leagues', 'a/b', GOLD)).rejects.toThrow('Bad key');
  await expect(styles.set('all' as 'default', null, GOLD)).rejects.toThrow('Bad scope');
  expect(db.writes).toEqual([]);
});

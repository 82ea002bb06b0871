import { expect, test } from 'vitest';
import { createMemoryAdapter } from '../domain/base/memoryAdapter';
import { createServices } from './services';

test('building the services touches no database', () => {
  const db = createMemoryAdapter();
  expect(Object.keys(createServices(db)).join(' ')).toBe(
    'repo matches board social room games domino push errors photoFlags starPicks playerPhotos roles rivalryMedia brand control sounds fxAssets clubArt cardStyles clubFacts profiles reports celebrations probe auth',
  );
  expect([...db.reads, ...db.writes]).toEqual([]);
});

test('the probe reaches the database itself', async () => {
  const db = createMemoryAdapter(null, 250);
  const { probe, errors } = createServices(db);
  expect(await errors.fetchAll()).toEqual({});
  await probe.set('errorlog/e1', { message: 'x' });
  expect(await errors.fetchAll()).toEqual({ e1: { message: 'x' } });
  await errors.clear();
  expect(await probe.get('errorlog')).toBeNull();
  expect([await probe.clockReady(), probe.clockKnown()]).toEqual([250, true]);
});

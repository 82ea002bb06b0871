import { expect, test } from 'vitest';
import { createMemoryAdapter } from '../domain/base/memoryAdapter';
import { createServices } from './services';

test('the database is only touched once a service is used, and the probe reaches the same one', async () => {
  const db = createMemoryAdapter(null, 250);
  const { probe, errors } = createServices(db);
  expect([...db.reads, ...db.writes]).toEqual([]);

  await probe.set('errorlog/e1', { message: 'x' });
  expect(await errors.fetchAll()).toEqual({ e1: { message: 'x' } });
  await errors.clear();
  expect(await probe.get('errorlog')).toBeNull();
  expect([await probe.clockReady(), probe.clockKnown()]).toEqual([250, true]);
});

import { expect, test } from 'vitest';
import { createMemoryAdapter } from '../../../domain/base/memoryAdapter';
import { createMatchesService } from '../matchesService';

test('the freshness of the data is read without the data', async () => {
  const db = createMemoryAdapter({
    cache_v2: { tickplan: { ts: 1 }, live: { ts: 2 }, fixtures: { 2021: { ts: 3, data: [1] } } },
  });
  const freshness = await createMatchesService(db).fetchFreshness([2021, 2014]);
  expect(freshness).toEqual({ tick: 1, live: 2, fixtures: { 2021: 3, 2014: null } });
  expect(db.reads.every(path => path.endsWith('/ts'))).toBe(true);
});

test('records that are missing or can’t be read', async () => {
  const db = createMemoryAdapter({ cache_v2: { health: { miss: true }, meta: { pushlog: 5 } } });
  const records = createMatchesService(db);
  const read = () =>
    Promise.all([
      records.fetchPulse(),
      records.fetchServerDl(),
      records.fetchPushLog(),
      records.fetchJobStates(),
      records.fetchYtApiState(),
    ]);
  expect(await read()).toEqual([null, {}, [], {}, { probe: null, keySet: false }]);
  expect(await records.fetchHealth()).toBeNull();
  db.get = () => Promise.reject(new Error('offline'));
  expect(await read()).toEqual([null, {}, [], null, null]);
  await expect(records.fetchHealth()).rejects.toThrow('offline');
  await expect(records.fetchPulse({ orThrow: true })).rejects.toThrow('offline');
});

test('what was asked at the tap is the page’s first answer, and no later one', async () => {
  const db = createMemoryAdapter({ cache_v2: { meta: { pulse: { ts: 1 } } } });
  const records = createMatchesService(db);
  await records.askForPulse();
  const asked = db.reads.length;
  expect(await records.fetchPulse()).toEqual({ ts: 1 });
  expect(db.reads).toHaveLength(asked);
  await db.set('cache_v2/meta/pulse', { ts: 2 });
  expect(await records.fetchPulse()).toEqual({ ts: 2 });
});

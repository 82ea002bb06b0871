/*
 * Checks which reads are served from memory by looking at the value together with the day's stored
 * byte total: a total that stays put means that no counted read took place.
 */
import { afterEach, expect, test } from 'vitest';
import { startTestBackend, type TestBackend } from '../testBackend';
import { rememberReads } from './readMemory';

let backend: TestBackend;
afterEach(() => backend.end());

test('a place is read again only after somebody else has changed it', async () => {
  backend = await startTestBackend();
  const { database, counts } = backend;
  const ticking = rememberReads(database, counts);
  const place = 'cache_v2/live';
  const read = async () => {
    const value = ticking.read(place);
    // The total is looked up in the database, so the counts have to be saved first.
    await counts.save();
    const days = Object.values(database.read('cache_v2/meta/serverdl') ?? {});
    return { value, bytes: (days as { _total?: number }[])[0]?._total ?? 0 };
  };

  await database.write(place, 'ab');
  expect(await read()).toEqual({ value: 'ab', bytes: 4 });
  expect(await read()).toEqual({ value: 'ab', bytes: 4 });
  // The ticks' own write changes the value but adds no bytes; the foreign write after it adds 4,
  // making 8.
  await ticking.write(`${place}/minute`, 7);
  expect(await read()).toEqual({ value: { minute: 7 }, bytes: 4 });
  await database.write(place, 'cd');
  expect(await read()).toEqual({ value: 'cd', bytes: 8 });
});

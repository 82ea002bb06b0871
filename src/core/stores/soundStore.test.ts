import { expect, test } from 'vitest';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import type { BlobCache } from '../pictures/blobCache';
import { createSoundStore } from './soundStore';

const CLIP = 'data:audio/wav;base64,AAAA';

const setup = () => {
  const kept = new Map<string, string>();
  const cache: BlobCache = {
    get: async (key, version) => kept.get(`${key} ${version}`) ?? null,
    put: async (key, version, data) => void kept.set(`${key} ${version}`, data),
  };
  const db = createMemoryAdapter();
  return { db, sounds: createSoundStore(db, cache) };
};

test('a new sound can be heard at once on the device that saved it', async () => {
  const { db, sounds } = setup();
  const v = await sounds.save('goal', CLIP);
  const aQuietMoment = () => new Promise<void>(() => {});
  expect(await sounds.fetchData('goal', v, aQuietMoment)).toBe(CLIP);
  expect(db.reads).toEqual([]);
});

test('two sounds saved at once are both kept, and can be removed separately', async () => {
  const { db, sounds } = setup();
  const [v] = await Promise.all([
    sounds.save('goal', CLIP, { name: 'Roar', vol: 0.5 }),
    sounds.save('missed', CLIP),
  ]);
  await sounds.setVolume('goal', 7);
  await sounds.setVolume('trovalo', 0.5);
  expect(await sounds.fetchMeta()).toEqual({
    goal: { on: true, v, vol: 1, name: 'Roar' },
    missed: { on: true, v: expect.any(Number), vol: 1, name: '' },
  });
  await sounds.reset('goal');
  expect(Object.keys(await sounds.fetchMeta())).toEqual(['missed']);
  expect(await db.get('app_data/sounds')).toEqual({ missed: CLIP });
});

test('a clip is downloaded once for each version', async () => {
  const { db, sounds } = setup();
  await sounds.save('goal', CLIP);
  for (const version of [1, 1, 2]) expect(await sounds.fetchData('goal', version)).toBe(CLIP);
  expect(db.reads).toHaveLength(2);
  expect(await sounds.fetchData('missed')).toBeNull();
});

test('refusals leave nothing behind', async () => {
  const { db, sounds } = setup();
  await expect(sounds.save('goal/x', CLIP)).rejects.toThrow('Unknown sound');
  await expect(sounds.reset('')).rejects.toThrow('Unknown sound');
  await expect(sounds.save('goal', 'data:audio/mp3;base64,AAAA')).rejects.toThrow(
    'That clip is too long or not usable. Pick a shorter part.',
  );
  expect(db.writes).toEqual([]);
});

import { expect, test } from 'vitest';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { createProfileStore } from './profileStore';

test('what somebody didn’t touch stays as another device has stored it', async () => {
  const profiles = createProfileStore(createMemoryAdapter());
  const seen = await profiles.save('Anna', { bio: 'Old', interests: ['tactics'] });
  const there = { ...seen, bio: 'New', avatar: { type: 'photo' }, interests: ['tactics', 'stats'] };
  await profiles.save('Anna', there as typeof seen, seen);
  await profiles.save('Anna', { ...seen, interests: ['derbies'] }, seen);
  expect(await profiles.fetch('Anna')).toMatchObject({
    avatar: { type: 'photo' },
    bio: 'New',
    interests: ['stats', 'derbies'],
  });
});

const photoOf = (length: number) => 'data:image/webp;base64,'.padEnd(length, 'A');

test('a profile is cleaned before it is stored, and its photo is stored separately', async () => {
  const db = createMemoryAdapter();
  const profiles = createProfileStore(db);
  expect(await profiles.fetch('Anna')).toBeNull();
  const saved = await profiles.save('Anna', { avatar: { type: 'photo' }, bio: ' <Hi>  all ' });
  expect(saved.bio).toBe('Hi all');
  expect(await profiles.fetch('Anna')).toEqual(saved);

  await profiles.setPhoto('Anna', photoOf(40_000));
  await expect(profiles.setPhoto('Anna', photoOf(40_001))).rejects.toThrow(
    'That picture is too big or not a picture',
  );
  expect(await profiles.fetchPhoto('Anna')).toHaveLength(40_000);
  await profiles.clearPhoto('Anna');
  expect(await profiles.fetchPhoto('Anna')).toBeNull();
  await expect(profiles.fetch('a/b')).rejects.toThrow('Invalid username');
});

// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import { createProfileStore } from '../../core/stores/profileStore';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { normalizeProfile } from '../../domain/people/profile';
import { saveProfile } from './saveProfile';

const PHOTO = 'data:image/webp;base64,AAAA';
const withPhoto = normalizeProfile({ avatar: { type: 'photo' } });
const withPreset = normalizeProfile({ avatar: { type: 'preset', id: 'p6' } });

test('a profile never points to a missing photo, and keeps none that it doesn’t show', async () => {
  const services = { profiles: createProfileStore(createMemoryAdapter()) };
  const { fetch, fetchPhoto } = services.profiles;
  await expect(saveProfile(services, 'Anna', withPhoto, null, false)).rejects.toThrow(
    'Choose a photo first, or pick a ready-made avatar',
  );
  await expect(saveProfile(services, 'Anna', withPhoto, 'no picture', false)).rejects.toThrow(
    'That picture is too big or not a picture',
  );
  expect(await fetch('Anna')).toBeNull();

  await saveProfile(services, 'Anna', withPhoto, PHOTO, false);
  await saveProfile(services, 'Anna', withPhoto, null, true);
  expect([(await fetch('Anna'))?.avatar, await fetchPhoto('Anna')]).toEqual([
    { type: 'photo' },
    PHOTO,
  ]);

  await saveProfile(services, 'Anna', withPreset, null, true);
  expect(await fetchPhoto('Anna')).toBeNull();
});

/*
 * Checks that the clips follow the list of custom sounds, also when downloads answer late, fail or
 * overtake each other. A hand-driven store sends lists and holds each download open until the test
 * answers it; the results are read back from the clips module. That module's clips are shared by
 * the tests, so each ends with an empty list before it stops syncing.
 */
import { beforeAll, expect, test } from 'vitest';
import type { SoundMeta } from '../../domain/app/soundMeta';
import { clipBuffer, clipVolume, hasClip } from './clips';
import { syncCustomSounds } from './customSounds';
import { clipUrl, settle, stubAudio } from './testAudio';

beforeAll(() => void stubAudio());

/** Every download waits until it is answered. */
const createStore = () => {
  let tell: (meta: SoundMeta) => void = () => {};
  const downloads = new Map<string, (url: string | null | Error) => void>();
  return {
    subscribe: (onMeta: (meta: SoundMeta) => void) => {
      tell = onMeta;
      return () => {};
    },
    fetchData: (slot: string, version?: number | null) =>
      new Promise<string | null>((resolve, reject) => {
        // The key joins slot and version, as in "goal 1", so two versions of one sound can be open
        // at once and be answered in either order.
        downloads.set(`${slot} ${version}`, answer =>
          answer instanceof Error ? reject(answer) : resolve(answer),
        );
      }),
    downloads,
    /** `goal 2 0.5` lists version 2 of the goal sound at half the volume. */
    list: async (...entries: string[]) => {
      const rows = entries.map(entry => {
        const [slot = '', v, vol = 1] = entry.split(' ');
        return [slot, { on: true as const, v: Number(v), vol: Number(vol), name: '' }];
      });
      tell(Object.fromEntries(rows));
      await settle();
    },
    answer: async (download: string, url: string | null | Error) => {
      // Answering a download that was not requested throws here, so each call also proves that the
      // request was made.
      downloads.get(download)!(url);
      downloads.delete(download);
      await settle();
    },
  };
};

const heard = (key: string): unknown =>
  (clipBuffer(key) as unknown as { text: string } | null)?.text ?? null;

test('clips follow the list: new, louder, replaced, reset', async () => {
  const store = createStore();
  const stop = syncCustomSounds(store);
  await store.list('goal 1', 'shot 1');
  // Two sounds are listed but one download is open: the request for shot follows once goal is
  // answered.
  expect([...store.downloads.keys()]).toEqual(['goal 1']);
  await store.answer('goal 1', clipUrl('hurrah'));
  await store.answer('shot 1', clipUrl('bang'));
  expect([heard('goal'), heard('shot')]).toEqual(['hurrah', 'bang']);

  const decoded = clipBuffer('goal');
  await store.list('goal 1 0.4', 'shot 2');
  // The same buffer object shows that a new volume alone neither downloads nor decodes the clip
  // again.
  expect([clipBuffer('goal') === decoded, clipVolume('goal')]).toEqual([true, 0.4]);
  expect([...store.downloads.keys()]).toEqual(['shot 2']);
  await store.answer('shot 2', new Error('offline'));
  // After a failure the same version is requested again when the next list comes. This list also
  // leaves out goal, which resets it.
  await store.list('shot 2');
  await store.answer('shot 2', clipUrl('boom'));
  expect([heard('goal'), heard('shot')]).toEqual([null, 'boom']);

  await store.list();
  expect(hasClip('shot')).toBe(false);
  stop();
});

test('a clip that arrives late brings back neither a reset sound nor an old volume', async () => {
  const store = createStore();
  const stop = syncCustomSounds(store);
  await store.list('goal 1', 'pass 1');
  await store.list('goal 1 0.3');
  await store.answer('goal 1', clipUrl('hurrah'));
  // The download began under a list with volume 1, but the clip takes 0.3 from the list in force
  // when it arrives.
  expect([heard('goal'), clipVolume('goal')]).toEqual(['hurrah', 0.3]);
  // The first list still named it, but no longer counts.
  expect([...store.downloads.keys()]).toEqual([]);

  await store.list('goal 2');
  await store.list('goal 3');
  await store.answer('goal 3', clipUrl('new'));
  // Version 2 answers after version 3 is in place and must not replace it.
  await store.answer('goal 2', clipUrl('old'));
  expect(heard('goal')).toBe('new');

  await store.list('goal 4');
  await store.list();
  // The sound was reset while version 4 was still on its way, so its answer must be ignored.
  await store.answer('goal 4', clipUrl('gone'));
  expect(hasClip('goal')).toBe(false);
  stop();
});

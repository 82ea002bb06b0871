import type { SoundStore } from '../../core/stores/soundStore';
import { SOUND_KEYS, type SoundMeta } from '../../domain/app/soundMeta';
import { setClipVolume, setCustomClip } from './clips';

interface WantedClip {
  readonly v: number;
  vol: number;
}

/** Keeps the owner's clips ready to play, as the store lists them. Answers a function that stops. */
export const syncCustomSounds = (
  store: Pick<SoundStore, 'subscribe' | 'fetchData'>,
): (() => void) => {
  /** The version that each slot should have, noted before its download starts. */
  const wanted = new Map<string, WantedClip>();
  let latest: SoundMeta | null = null;

  const load = async (key: string, clip: WantedClip): Promise<void> => {
    wanted.set(key, clip);
    try {
      const url = await store.fetchData(key, clip.v);
      // Meanwhile the slot may have been reset or replaced.
      if (url && wanted.get(key) === clip) setCustomClip(key, url, clip.vol);
    } catch {
      // The next list asks again.
      if (wanted.get(key) === clip) wanted.delete(key);
    }
  };

  const follow = async (meta: SoundMeta): Promise<void> => {
    latest = meta;
    for (const key of SOUND_KEYS) {
      // A newer list has taken over.
      if (latest !== meta) return;
      const listed = meta[key];
      const known = wanted.get(key);
      if (!listed) {
        if (known) setCustomClip(key, null);
        wanted.delete(key);
      } else if (known?.v === listed.v) {
        known.vol = listed.vol;
        setClipVolume(key, listed.vol);
      } else {
        await load(key, { v: listed.v, vol: listed.vol });
      }
    }
  };

  try {
    const stop = store.subscribe(
      meta => void follow(meta),
      () => {},
    );
    return () => {
      latest = null;
      wanted.clear();
      stop();
    };
  } catch {
    return () => {};
  }
};

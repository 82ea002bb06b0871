import {
  isWavDataUrl,
  normalizeSoundMeta,
  SOUND_KEYS,
  type SoundEntry,
  type SoundMeta,
} from '../../domain/app/soundMeta';
import type { DbAdapter, OnError, Stop } from '../../domain/base/dbAdapter';
import { isRecord } from '../../domain/base/isRecord';
import { type BlobCache, blobCache } from '../pictures/blobCache';

const META = 'app_data/soundmeta';

const requireSlot = (slot: string): string => {
  if (!SOUND_KEYS.includes(slot)) throw new Error('Unknown sound');
  return slot;
};

const metaPath = (slot: string): string => `${META}/${requireSlot(slot)}`;
/** The name under which the device keeps the clip. */
const clipKey = (slot: string): string => `snd/${slot}`;
const clipPath = (slot: string): string => `app_data/sounds/${requireSlot(slot)}`;

/** Undefined for a slot without a clip. */
const cleanEntry = (slot: string, entry: unknown): SoundEntry | undefined =>
  normalizeSoundMeta({ [slot]: entry })[slot];

/** The owner's clips in place of the app's own sounds. */
export const createSoundStore = (db: DbAdapter, cache: BlobCache = blobCache) => ({
  fetchMeta: async (): Promise<SoundMeta> => normalizeSoundMeta(await db.get(META)),

  subscribe: (onMeta: (meta: SoundMeta) => void, onError?: OnError): Stop =>
    db.subscribe(META, value => onMeta(normalizeSoundMeta(value)), onError),

  /** The clip, from the device if it has this version. A download waits for `turn`. */
  fetchData: async (
    slot: string,
    version?: number | null,
    turn?: () => Promise<void>,
  ): Promise<string | null> => {
    const path = clipPath(slot);
    const key = clipKey(slot);
    const kept = version ? await cache.get(key, String(version)).catch(() => null) : null;
    if (isWavDataUrl(kept)) return kept;
    await turn?.();
    const clip = await db.get(path);
    if (!isWavDataUrl(clip)) return null;
    if (version) cache.put(key, String(version), clip).catch(() => {});
    return clip;
  },

  /** Returns the clip's version. */
  save: async (
    slot: string,
    clip: string,
    { name = '', vol = 1 }: { name?: string; vol?: number } = {},
  ): Promise<number> => {
    const path = clipPath(slot);
    if (!isWavDataUrl(clip)) {
      throw new Error('That clip is too long or not usable. Pick a shorter part.');
    }
    await db.set(path, clip);
    const v = Date.now();
    // The person who made it wants to hear it now, without waiting for a download.
    await cache.put(clipKey(slot), String(v), clip).catch(() => {});
    await db.set(metaPath(slot), cleanEntry(slot, { on: true, v, vol, name }));
    return v;
  },

  /** A slot without a clip is left alone. */
  setVolume: async (slot: string, vol: number): Promise<void> => {
    await db.transact(metaPath(slot), stored =>
      cleanEntry(slot, { ...(isRecord(stored) ? stored : {}), vol }),
    );
  },

  reset: async (slot: string): Promise<void> => {
    await db.set(metaPath(slot), null);
    await db.set(clipPath(slot), null);
  },
});

export type SoundStore = ReturnType<typeof createSoundStore>;

/*
 * Holds mute, volume and haptics in memory, checked once when read from the device, and writes all
 * of them back as JSON with each change.
 */
import { type KeyValueStore, readRecord, writeText } from '../../../../core/device/deviceStorage';
import { clamp } from '../../../../domain/base/clamp';

const KEY = 'domino.audio';
const LOUD = 0.7;

/** How the player wants to hear and feel the table. */
export const createSoundSettings = (storage?: KeyValueStore | null) => {
  const stored = readRecord(KEY, storage) ?? {};
  // Number turns null into 0, which would pass the range check, so the stored type is tested below
  // as well. A stored 1.5 gives LOUD.
  const volume = Number(stored.volume);
  const values = {
    muted: stored.muted === true,
    volume: typeof stored.volume === 'number' && volume >= 0 && volume <= 1 ? volume : LOUD,
    haptics: stored.haptics !== false,
  };
  const keep = (change: Partial<typeof values>): void => {
    Object.assign(values, change);
    writeText(KEY, JSON.stringify(values), storage);
  };
  return {
    get muted(): boolean {
      return values.muted;
    },
    /** From 0 to 1. */
    get volume(): number {
      return values.volume;
    },
    get haptics(): boolean {
      return values.haptics;
    },
    setMuted: (muted: boolean) => keep({ muted: Boolean(muted) }),
    // What isn't a number becomes 0, and the rest is held in range: 1.5 is kept as 1.
    setVolume: (loudness: number) => keep({ volume: clamp(Number(loudness) || 0, 0, 1) }),
    setHaptics: (haptics: boolean) => keep({ haptics: Boolean(haptics) }),
  };
};

export const soundSettings = createSoundSettings();

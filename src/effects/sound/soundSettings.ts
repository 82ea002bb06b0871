import { readText, writeText } from '../../core/device/deviceStorage';
import { readSwitch, writeSwitch } from '../../core/device/deviceSwitches';
import { toRange } from './toRange';

/** The device's volume and sound switches. Where nothing can be stored they last as long as the page. */

const VOLUME_KEY = 'zq_volume';
const UI_SOUNDS_KEY = 'zq_ui_sounds';
const LOCK_SOUND_KEY = 'zq_lock_sound';
/** Of 100; sounds are written to be right at this one. */
const DEFAULT_VOLUME = 80;

let lastVolume = DEFAULT_VOLUME;
let lastUiSounds = true;
const listeners = new Set<(volume: number) => void>();

/** Null for anything that is no number, the empty text and booleans included. */
const readVolume = (value: unknown): number | null => {
  const isText = typeof value === 'string' && value.trim() !== '';
  const read = isText || typeof value === 'number' ? Number(value) : Number.NaN;
  return Number.isFinite(read) ? Math.round(toRange(read, 0, 100)) : null;
};

/** A whole number from 0 to 100. */
export const volume = (): number => readVolume(readText(VOLUME_KEY)) ?? lastVolume;

/** Answers the volume from now on: still the old one when the new one is no number. */
export const setVolume = (value: unknown): number => {
  const next = readVolume(value);
  if (next === null) return volume();
  lastVolume = next;
  writeText(VOLUME_KEY, String(next));
  for (const listener of [...listeners]) {
    try {
      listener(next);
    } catch {
      // The others still hear of it.
    }
  }
  return next;
};

export const onVolumeChange = (listener: (volume: number) => void): (() => void) => {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
};

/** Loudness is heard on a curve, so the middle of the slider sounds like half. */
export const volumeGain = (value: number): number =>
  Number.isFinite(value) ? (toRange(value, 0, 100) / DEFAULT_VOLUME) ** 2 : 1;

export const uiSoundsOn = (): boolean => readSwitch(UI_SOUNDS_KEY, lastUiSounds);

export const setUiSounds = (on: boolean): boolean => {
  lastUiSounds = Boolean(on);
  writeSwitch(UI_SOUNDS_KEY, lastUiSounds);
  return lastUiSounds;
};

/** Rules everything that is heard and felt when a pick locks: seal, scene, charged cards, vibration. */
export const lockSoundOn = (): boolean => readSwitch(LOCK_SOUND_KEY, true);

export const setLockSound = (on: boolean): void => writeSwitch(LOCK_SOUND_KEY, on);

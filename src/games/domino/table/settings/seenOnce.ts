import { deviceStorage, type KeyValueStore } from '../../../../core/device/deviceStorage';
import type { TextKey } from '../texts/en';

/** What is told once on each device; never where nothing can be stored, as it would then be told every time. */

export type Tip = Extract<TextKey, `tip_${string}`>;

const TUTORIAL_KEY = 'domino.tut';

const isSeen = (key: string, storage: KeyValueStore | null): boolean => {
  try {
    return storage === null || storage.getItem(key) === '1';
  } catch {
    return true;
  }
};

/** Returns whether the device will remember it. */
const keepSeen = (key: string, storage: KeyValueStore | null): boolean => {
  try {
    storage?.setItem(key, '1');
    return storage !== null;
  } catch {
    return false;
  }
};

/** Whether to show the tip now. It counts as shown from then on. */
export const isTipDue = (tip: Tip, storage = deviceStorage()): boolean => {
  const key = `domino.tip.${tip}`;
  return !isSeen(key, storage) && keepSeen(key, storage);
};

export const isTutorialSeen = (storage = deviceStorage()): boolean => isSeen(TUTORIAL_KEY, storage);

export const keepTutorialSeen = (storage = deviceStorage()): void => {
  keepSeen(TUTORIAL_KEY, storage);
};

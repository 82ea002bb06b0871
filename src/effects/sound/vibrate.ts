import { lockSoundOn } from './soundSettings';

/** Ms on, off, on. The lock sound's switch rules what is felt, too. */
export const vibrate = (pattern: readonly number[] = [24, 40, 70]): void => {
  if (!lockSoundOn()) return;
  try {
    navigator.vibrate([...pattern]);
  } catch {
    // A device that can't.
  }
};

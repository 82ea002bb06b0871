import { graphics } from '../graphics';

/** How rich the sounds are: 1, 2 or 3. */
export const audioLevel = (): number => {
  try {
    const { audio } = graphics().caps;
    if (!Number.isFinite(audio)) return 2;
    return Math.min(3, Math.max(1, Math.floor(audio)));
  } catch {
    return 2;
  }
};

/** Whoever wants less motion gets gentler sounds, too. */
export const capsMotionOff = (): boolean => {
  try {
    return graphics().caps.motion === false;
  } catch {
    return false;
  }
};

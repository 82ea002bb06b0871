import type { DeviceInfo } from './graphicsLevels';
import { quietly } from './quietly';

export const REDUCED_MOTION = '(prefers-reduced-motion: reduce)';

export const mediaMatches = (query: string): boolean =>
  quietly(() => window.matchMedia(query).matches) ?? false;

interface DeviceHints {
  deviceMemory?: number;
  connection?: { saveData?: boolean };
}

/** Probes this browser; what it doesn't tell stays unknown. */
export const detectDevice = (): DeviceInfo => {
  if (typeof navigator === 'undefined') return { cores: 0 };
  const { deviceMemory, connection } = navigator as DeviceHints;
  const { userAgent = '', platform = '', maxTouchPoints = 0, hardwareConcurrency = 0 } = navigator;
  return {
    ...(typeof deviceMemory === 'number' && { memory: deviceMemory }),
    cores: hardwareConcurrency,
    saveData: connection?.saveData === true,
    reducedMotion: mediaMatches(REDUCED_MOTION),
    // An iPad calls itself a Mac, but no Mac has a touch screen.
    ios: /iPhone|iPad|iPod/.test(userAgent) || (platform === 'MacIntel' && maxTouchPoints > 1),
    touch: maxTouchPoints > 0 || mediaMatches('(pointer: coarse)'),
  };
};

import { lockFxOn } from '../core/device/deviceSwitches';
import { afterAnswers } from '../core/line/line';
import { withDeadline } from '../core/line/withDeadline';
import { loadExtra } from '../core/loading/loadExtra';
import { mediaMatches, REDUCED_MOTION } from './device';
import { FX_BOLT_URL, fxAssetUrl } from './fxAssets';
import { lockSounds } from './lockSounds';
import type { ShatterOptions } from './scene/shatter';

type LockEngine = typeof import('./scene');

export const prefersReducedMotion = (): boolean => mediaMatches(REDUCED_MOTION);

/** Whether a lock may be shown with the scene now. */
export const lockFxAllowed = (): boolean =>
  typeof document !== 'undefined' && !document.hidden && lockFxOn() && !prefersReducedMotion();

/** Until the scene begins, the card doesn't say that it is locked: so a scene that isn't ready by then is left out. */
const AT_HAND_MS = 300;

let lockEngine: Promise<LockEngine | null> | undefined;

/** Puts the lightning into the browser's cache; the scene plays it from there. */
const warmFootage = async (): Promise<void> => {
  try {
    await fetch(fxAssetUrl('bolt', FX_BOLT_URL), { mode: 'no-cors' });
  } catch {
    // The scene does without.
  }
};

const fetchEngine = async (): Promise<LockEngine | null> => {
  // On a slow line the pick itself is still on its way, and perhaps the lock.
  await afterAnswers();
  void warmFootage();
  return loadExtra(() => import('./scene'));
};

/** Does nothing once the thunder is there. */
const fetchThunder = async (): Promise<void> => {
  await afterAnswers();
  const sounds = await loadExtra(() => import('./sound/recordings'));
  await sounds?.fetchThunder();
};

/**
 * Fetches the scene's module, thunder and lightning. Called with each pick, so that all is there for the lock. Null if
 * the module couldn't be loaded; it isn't tried again before the page is reloaded.
 */
export const loadLockEngine = (): Promise<LockEngine | null> => {
  void fetchThunder();
  lockEngine ??= fetchEngine();
  return lockEngine;
};

/** Plays the scene over a card. False when it was not shown; never rejects. */
export const playShatterFx = async (
  card: HTMLElement | null,
  options?: ShatterOptions,
): Promise<boolean> => {
  if (!card || !lockFxAllowed()) return false;
  lockSounds().unlock();
  const engine = await withDeadline(loadLockEngine(), AT_HAND_MS).catch(() => null);
  try {
    return (await engine?.playShatter(card, options)) ?? false;
  } catch {
    return false;
  }
};

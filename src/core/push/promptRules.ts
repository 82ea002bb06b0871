import { nativeApp } from '../device/nativeBridge';
import { isStandalone } from '../device/phone';
import { createSnooze, isSnoozed } from '../device/snooze';
import type { PushState } from './pushState';

/** When a phone offers alerts, and when the Android app brings up battery saving. */

export const { read: promptSnooze, add: snoozePrompt } = createSnooze('trovalo_notify', 3);
export const { read: batterySnooze, add: snoozeBattery } = createSnooze('trovalo_batt', 3);

/** Where it is worth asking at all: never in an ordinary browser tab. */
export const pushPlatform = (): 'android' | 'web' | null => {
  if (nativeApp()) return 'android';
  return isStandalone() ? 'web' : null;
};

interface Circumstances {
  snoozedUntil: number;
  snoozes: number;
  now: number;
  optedOut: boolean;
  /** The phone allows notifications. */
  granted: boolean;
}

export const promptDecision = ({
  state,
  snoozedUntil,
  snoozes,
  now,
  optedOut,
  granted,
}: Circumstances & { state: PushState['state'] | 'checking' | null }): 'ask' | 'blocked' | null => {
  if (optedOut || granted || isSnoozed({ until: snoozedUntil, count: snoozes }, now)) return null;
  if (state === 'blocked') return 'blocked';
  return state === 'off' ? 'ask' : null;
};

export const batteryPromptDue = ({
  ok,
  ignoring,
  granted,
  snoozedUntil,
  snoozes,
  now,
  optedOut,
}: Circumstances & {
  /** The phone has reported its battery status. */
  ok: boolean;
  /** The app is exempt from battery saving. */
  ignoring?: boolean;
}): boolean =>
  !optedOut &&
  granted &&
  ok &&
  !ignoring &&
  !isSnoozed({ until: snoozedUntil, count: snoozes }, now);

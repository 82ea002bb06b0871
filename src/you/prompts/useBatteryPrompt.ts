import { useState } from 'preact/hooks';
import { nativeApp } from '../../core/device/nativeBridge';
import { useDelay } from '../../core/page/useDelay';
import { pushOptedOut } from '../../core/push/deviceMarks';
import { batteryStatus, nativePermission } from '../../core/push/nativePhone';
import { batteryPromptDue, batterySnooze, snoozeBattery } from '../../core/push/promptRules';
import { useHashRoute } from '../../core/ui/useHashRoute';
import { usePhoneAnswer } from '../usePhoneAnswer';
import { FIRST_SECONDS_MS } from './firstSeconds';

/** Whether to bring up battery saving in the Android app: once alerts are allowed, and three times at most. */
export const useBatteryPromptDue = (delayMs = FIRST_SECONDS_MS) => {
  const [phone] = usePhoneAnswer(async () => {
    if (!nativeApp()) return null;
    const [battery, permission] = await Promise.all([batteryStatus(), nativePermission()]);
    return { ...battery, granted: permission === 'granted' };
  });
  const [{ until, count }, setSnooze] = useState(batterySnooze);
  const [route] = useHashRoute();
  const isTime = useDelay(delayMs);
  // The checklist already says it.
  const isAnswered = route.startsWith('keep-working');
  const due =
    Boolean(phone && isTime && !isAnswered) &&
    batteryPromptDue({
      ...phone!,
      snoozedUntil: until,
      snoozes: count,
      now: Date.now(),
      optedOut: pushOptedOut(),
    });
  return { due, putOff: () => setSnooze(snoozeBattery()) };
};

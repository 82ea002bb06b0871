import { useState } from 'preact/hooks';
import { useDelay } from '../../core/page/useDelay';
import { pushOptedOut } from '../../core/push/deviceMarks';
import {
  promptDecision,
  promptSnooze,
  pushPlatform,
  snoozePrompt,
} from '../../core/push/promptRules';
import { enablePush, pushStatus } from '../../core/push/pushClient';
import { notificationsGranted } from '../../core/push/webPush';
import type { PushStore } from '../../core/stores/pushStore';
import { usePhoneAnswer } from '../usePhoneAnswer';
import { FIRST_SECONDS_MS } from './firstSeconds';

const askAndroid = async (push: PushStore, name: string) => {
  const status = await pushStatus(push, name);
  const isLost = status.state === 'off' && status.granted && !pushOptedOut();
  // The phone allows alerts, and only their record is missing: no need to ask anybody.
  const { state } = isLost ? await enablePush(push, name).catch(() => status) : status;
  return { state, granted: status.granted === true || status.state === 'on' };
};

const askBrowser = async (push: PushStore, name: string) => {
  const { state } = await pushStatus(push, name);
  // If a browser blocks alerts, there is no settings page to send people to.
  return { state: state === 'blocked' ? null : state, granted: notificationsGranted() };
};

/** Whether to offer alerts, or the way out of a phone that blocks them. Three times at most. */
export const useAlertPromptDue = (push: PushStore, name: string, delayMs = FIRST_SECONDS_MS) => {
  const platform = pushPlatform();
  const [phone] = usePhoneAnswer(async () => {
    if (!platform) return null;
    return platform === 'android' ? askAndroid(push, name) : askBrowser(push, name);
  });
  const [{ until, count }, setSnooze] = useState(promptSnooze);
  const isTime = useDelay(delayMs);
  const due =
    phone && isTime
      ? promptDecision({
          ...phone,
          snoozedUntil: until,
          snoozes: count,
          now: Date.now(),
          optedOut: pushOptedOut(),
        })
      : null;
  return { due, putOff: () => setSnooze(snoozePrompt()) };
};

import { useEffect, useState } from 'preact/hooks';
import { safeStore } from '../../core/push/deviceMarks';
import { askBattery, batteryStatus } from '../../core/push/nativePhone';
import { pushStatus } from '../../core/push/pushClient';
import type { PushStore } from '../../core/stores/pushStore';
import { usePhoneAnswer } from '../usePhoneAnswer';
import { useTurnOn } from '../useTurnOn';

/** The phone takes a moment to register what was just allowed. */
const AFTER_ASKING_MS = 800;

const BRAND_DONE_KEY = 'trovalo_kw_brand_done';

/** Only the person can tell whether they followed the steps of the phone's maker. */
const useBrandDone = (): [isDone: boolean, set: (isDone: boolean) => void] => {
  const [isDone, show] = useState(() => safeStore.get(BRAND_DONE_KEY) === '1');
  useEffect(() => safeStore.set(BRAND_DONE_KEY, isDone ? '1' : null), [isDone]);
  return [isDone, show];
};

/** How this phone is set up, and the one tap that fixes each line. */
export const usePhoneSetup = (push: PushStore, name: string) => {
  const [answer, askAgain] = usePhoneAnswer(async () => {
    const [{ state, needsInstall, message: hint }, battery] = await Promise.all([
      pushStatus(push, name),
      batteryStatus(),
    ]);
    return { notifications: state, installHint: needsInstall && hint, battery };
  });
  const { isBusy, message, say, turnOn } = useTurnOn(push, name);
  const [brandDone, setBrandDone] = useBrandDone();

  const allow = async (): Promise<void> => {
    await turnOn();
    await askAgain();
  };
  const exempt = async (): Promise<void> => {
    say('');
    if (!(await askBattery())) {
      say('Open Android Settings > Battery and allow Trovalo to run in the background.');
    }
    setTimeout(askAgain, AFTER_ASKING_MS);
  };

  return {
    notifications: answer?.notifications ?? null,
    /** What an iPhone has to do first. */
    installHint: answer?.installHint,
    battery: answer?.battery,
    brandDone,
    setBrandDone,
    isBusy,
    message,
    say,
    allow,
    exempt,
  };
};

export type PhoneSetup = ReturnType<typeof usePhoneSetup>;

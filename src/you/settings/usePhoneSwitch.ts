import { useState } from 'preact/hooks';
import { askBattery, batteryStatus } from '../../core/push/nativePhone';
import { disablePush, enablePush, type PushState, pushStatus } from '../../core/push/pushClient';
import type { PushStore } from '../../core/stores/pushStore';
import { usePhoneAnswer } from '../usePhoneAnswer';

/** The phone takes a moment to register what was just allowed. */
const AFTER_ASKING_MS = 1500;

const FAILED: PushState = {
  state: 'off',
  message: "Couldn't change phone notifications. Check your connection and try again.",
};

/** Whether this device gets alerts, according to the phone itself, and the button that changes it. */
export const usePhoneSwitch = (push: PushStore, name: string) => {
  const [phone, askAgain] = usePhoneAnswer(async () => {
    const [status, battery] = await Promise.all([pushStatus(push, name), batteryStatus()]);
    return { status, battery };
  });
  /** What the button says while something is being changed; otherwise empty. */
  const [doing, tell] = useState('');
  const [message, say] = useState('');

  const change = async (): Promise<void> => {
    say('');
    const isOn = phone?.status.state === 'on';
    tell(isOn ? 'Turning off…' : 'Turning on…');
    const turn = isOn ? disablePush : enablePush;
    const answer = await turn(push, name).catch(() => FAILED);
    // After a failure, things may still be as they were: the phone knows.
    await askAgain();
    if (answer.state === 'off') say(answer.message ?? '');
    tell('');
  };
  const exempt = async (): Promise<void> => {
    await askBattery();
    setTimeout(askAgain, AFTER_ASKING_MS);
  };

  return {
    status: phone?.status,
    battery: phone?.battery,
    message: message || phone?.status.message,
    doing,
    say,
    change,
    exempt,
  };
};

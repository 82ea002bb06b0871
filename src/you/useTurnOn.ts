import { useState } from 'preact/hooks';
import { enablePush, type PushState } from '../core/push/pushClient';
import type { PushStore } from '../core/stores/pushStore';

/** Turns alerts on, and says what went wrong. */
export const useTurnOn = (push: PushStore, name: string) => {
  const [isBusy, setBusy] = useState(false);
  const [message, say] = useState('');
  const turnOn = async (): Promise<PushState['state']> => {
    say('');
    setBusy(true);
    const answer: PushState = await enablePush(push, name).catch(() => ({
      state: 'off',
      message: 'Could not turn notifications on. Try again.',
    }));
    if (answer.state === 'off') say(answer.message ?? '');
    setBusy(false);
    return answer.state;
  };
  return { isBusy, message, say, turnOn };
};

import type { PushStore } from '../../core/stores/pushStore';
import { useTurnOn } from '../useTurnOn';
import { Prompt } from './Prompt';

interface Props {
  push: PushStore;
  name: string;
  onClose(): void;
}

export function PushStopped({ push, name, onClose }: Props) {
  const { isBusy, message, turnOn } = useTurnOn(push, name);
  const start = async (): Promise<void> => {
    const state = await turnOn();
    if (state === 'on') onClose();
    // The page can't ask again; the checklist says where to allow them.
    else if (state !== 'off') location.hash = '#/keep-working';
  };
  return (
    <Prompt
      label="Notifications stopped"
      text="🔔 Notifications stopped on this phone."
      message={message}
    >
      <button type="button" class="btn small primary" disabled={isBusy} onClick={start}>
        Turn on
      </button>
      <button type="button" class="btn small quiet" onClick={onClose}>
        Not now
      </button>
    </Prompt>
  );
}

import type { PushStore } from '../../core/stores/pushStore';
import { OpenSettings } from '../OpenSettings';
import { useTurnOn } from '../useTurnOn';
import { Prompt } from './Prompt';

interface Props {
  /** From `useAlertPromptDue`. */
  kind: 'ask' | 'blocked';
  push: PushStore;
  name: string;
  onClose(): void;
}

const TEXTS = {
  ask: '🔔 Get goal and kick-off alerts, even when Trovalo is closed.',
  blocked:
    "🔔 Notifications are blocked for Trovalo. Switch them on in the phone's notification page.",
} as const;

/** Offers alerts. It disappears by itself once they are on. */
export function PushPrompt({ kind, push, name, onClose }: Props) {
  const { isBusy, message, say, turnOn } = useTurnOn(push, name);
  return (
    <Prompt label="Phone notifications" text={TEXTS[kind]} message={message}>
      {kind === 'ask' ? (
        <button type="button" class="btn small primary" disabled={isBusy} onClick={turnOn}>
          Turn on
        </button>
      ) : (
        <OpenSettings label="Open settings" say={say} primary guided />
      )}
      <button type="button" class="btn small quiet" onClick={onClose}>
        Not now
      </button>
    </Prompt>
  );
}

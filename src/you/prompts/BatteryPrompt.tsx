import { Prompt } from './Prompt';

export function BatteryPrompt({ onClose }: { onClose(): void }) {
  return (
    <Prompt label="Battery saving" text="🔋 Battery saving can delay your alerts. Two taps fix it.">
      <a class="btn small primary" href="#/keep-working">
        Fix it
      </a>
      <button type="button" class="btn small quiet" onClick={onClose}>
        Not now
      </button>
    </Prompt>
  );
}

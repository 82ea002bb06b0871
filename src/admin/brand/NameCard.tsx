import { useState } from 'preact/hooks';
import { ActionButton } from '../../core/ui/ActionButton';
import { cleanBrandName, MAX_BRAND_NAME } from '../../domain/app/brand';
import tools from '../ui/tools.module.css';

interface Props {
  /** The app's name now. */
  current: string;
  isBusy: boolean;
  /** Returns whether it was stored. */
  onSave(name: string): Promise<boolean>;
}

export function NameCard({ current, isBusy, onSave }: Props) {
  /** Null until somebody types: a stored name that arrives late overwrites nothing. */
  const [typed, type] = useState<string | null>(null);
  const name = cleanBrandName(typed ?? current);
  const isNews = name !== '' && name !== current;
  const save = async (): Promise<void> => {
    if (await onSave(name)) type(now => (now === typed ? null : now));
  };
  return (
    <section class={`card ${tools.card}`}>
      <h2>App name</h2>
      <input
        class="input"
        dir="auto"
        aria-label="App name"
        autocomplete="off"
        maxLength={MAX_BRAND_NAME}
        value={typed ?? current}
        onInput={event => type(event.currentTarget.value)}
      />
      <p class="small muted">
        Up to {MAX_BRAND_NAME} characters. Shown in the menu, sign-in screen, browser tab and
        install name.
      </p>
      <div class={tools.acts}>
        <ActionButton class="btn primary" disabled={isBusy || !isNews} onAct={save}>
          Save name
        </ActionButton>
      </div>
    </section>
  );
}

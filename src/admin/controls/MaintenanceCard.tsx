import { useEffect } from 'preact/hooks';
import { useKept } from '../../core/page/useKept';
import { ActionButton } from '../../core/ui/ActionButton';
import { type AppControls, MAINTENANCE_TEXT, MAX_CONTROL_TEXT } from '../../domain/app/appControls';
import tools from '../ui/tools.module.css';

interface Props {
  maintenance: AppControls['maintenance'];
  onSave(maintenance: AppControls['maintenance'], done: string): Promise<boolean>;
}

/** A pause for everybody but the owner. */
export function MaintenanceCard({ maintenance, onSave }: Props) {
  const [typed, write] = useKept<string | null>('maintenance', null);
  const { on, text: stored } = maintenance;
  // An empty field takes on what another device has stored.
  useEffect(() => write(now => now || null), [maintenance]);
  const text = typed ?? (stored === MAINTENANCE_TEXT ? '' : stored);
  const turn = async (): Promise<void> => {
    const done = on ? 'Maintenance mode is off.' : 'Maintenance mode is ON.';
    if (await onSave({ on: !on, text }, done)) write(now => (now === text ? null : now));
  };
  return (
    <section class={`card ${tools.card}`} aria-label="Maintenance mode">
      <h2>🛠️ Maintenance mode</h2>
      <p class="muted">Everybody except you sees a "back soon" screen. You keep full access.</p>
      <label class="field">
        Message
        <textarea
          class="input"
          dir="auto"
          maxLength={MAX_CONTROL_TEXT}
          placeholder={MAINTENANCE_TEXT}
          value={text}
          onInput={({ currentTarget: { value } }) => write(() => value)}
        />
      </label>
      <ActionButton aria-pressed={on} onAct={turn}>
        {on ? '🔴 On: tap to turn off' : 'Turn on'}
      </ActionButton>
    </section>
  );
}

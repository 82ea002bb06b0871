import { useEffect, useRef, useState } from 'preact/hooks';
import { ActionButton } from '../../core/ui/ActionButton';
import { type AppControls, MAINTENANCE_TEXT, MAX_CONTROL_TEXT } from '../../domain/app/appControls';
import tools from '../ui/tools.module.css';

interface Props {
  maintenance: AppControls['maintenance'];
  onSave(maintenance: AppControls['maintenance'], done: string): Promise<boolean>;
}

/** A pause for everybody but the owner. */
export function MaintenanceCard({ maintenance, onSave }: Props) {
  const [text, write] = useState('');
  const { on, text: stored } = maintenance;
  const taken = useRef('');
  useEffect(() => {
    if (stored === MAINTENANCE_TEXT) return;
    const before = taken.current;
    taken.current = stored;
    // What nobody has touched here follows the other device.
    write(typed => (!typed || typed === before ? stored : typed));
  }, [maintenance]);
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
          onInput={event => write(event.currentTarget.value)}
        />
      </label>
      <ActionButton
        aria-pressed={on}
        onAct={() =>
          onSave({ on: !on, text }, on ? 'Maintenance mode is off.' : 'Maintenance mode is ON.')
        }
      >
        {on ? '🔴 On: tap to turn off' : 'Turn on'}
      </ActionButton>
    </section>
  );
}

import { ActionButton } from '../../core/ui/ActionButton';
import {
  type AppControls,
  SWITCHABLE_PAGES,
  type SwitchablePage,
} from '../../domain/app/appControls';
import { SwitchList, SwitchRow } from '../ui/SwitchList';
import tools from '../ui/tools.module.css';

interface Props {
  off: AppControls['off'];
  onSwitch(page: SwitchablePage, off: boolean): Promise<boolean>;
}

/** Single pages that misbehave can rest. */
export function PageSwitches({ off, onSwitch }: Props) {
  return (
    <section class={`card ${tools.card}`} aria-label="Feature switches">
      <h2>🚦 Feature switches</h2>
      <p class="muted">
        A switched-off feature disappears from the menu and shows "switched off for now" to
        everybody except you.
      </p>
      <SwitchList label="Features">
        {SWITCHABLE_PAGES.map(({ id, label }) => {
          const isOff = off[id] === true;
          const word = isOff ? 'Turn on' : 'Turn off';
          return (
            <SwitchRow key={id} name={label} state={isOff ? '⛔ off' : '✅ on'} isOff={isOff}>
              <ActionButton
                class="btn small"
                aria-pressed={!isOff}
                aria-label={`${word} ${label}`}
                onAct={() => onSwitch(id, !isOff)}
              >
                {word}
              </ActionButton>
            </SwitchRow>
          );
        })}
      </SwitchList>
    </section>
  );
}

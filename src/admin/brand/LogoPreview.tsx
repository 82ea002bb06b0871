import { useEffect, useRef } from 'preact/hooks';
import { ActionButton } from '../../core/ui/ActionButton';
import type { BrandIcons } from '../../photos/buildIconSet';
import tools from '../ui/tools.module.css';
import styles from './AdminBrand.module.css';

/** Where people will meet the logo: icon, its size in px, and the place. */
const PLACES = [
  ['i192', 72, 'As an app icon'],
  ['m512', 72, 'As a round Android icon'],
  ['i32', 32, 'In the browser tab'],
] as const;

interface Props {
  icons: BrandIcons;
  isBusy: boolean;
  onSave(): Promise<unknown>;
  onCancel(): void;
}

/** The last look before everybody gets it. */
export function LogoPreview({ icons, isBusy, onSave, onCancel }: Props) {
  const preview = useRef<HTMLElement>(null);
  // It opens below the card that the studio covered, and nothing should be saved before it is seen.
  useEffect(() => preview.current!.scrollIntoView({ block: 'center' }), [icons]);
  return (
    <section ref={preview} class={styles.preview} aria-label="Logo preview">
      <ul>
        {PLACES.map(([key, size, place]) => (
          <li key={key} data-icon={key}>
            <span>
              <img src={icons[key]} width={size} height={size} alt="" />
            </span>
            {place}
          </li>
        ))}
      </ul>
      <div class={tools.acts}>
        <ActionButton class="btn primary" disabled={isBusy} onAct={onSave}>
          Save logo for everybody
        </ActionButton>
        <button type="button" class="btn" disabled={isBusy} onClick={onCancel}>
          Cancel
        </button>
      </div>
    </section>
  );
}

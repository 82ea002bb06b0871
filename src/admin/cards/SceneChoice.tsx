import { CARD_PRESETS, type CardPresetId, presetTraits } from '../../domain/app/cardStyles';
import styles from './SceneChoice.module.css';

interface Props {
  value: CardPresetId;
  onChoose(scene: CardPresetId): void;
}

/** Every scene in its own light. */
export function SceneChoice({ value, onChoose }: Props) {
  return (
    <fieldset class={styles.scenes} aria-label="Scene">
      {CARD_PRESETS.map(({ id, icon, label, blurb }) => {
        const [glow, shade] = presetTraits(id).colors ?? [];
        return (
          <button
            key={id}
            type="button"
            class={styles.scene}
            data-scene={id}
            aria-pressed={id === value}
            style={{ '--glow': glow, '--shade': shade }}
            onClick={() => onChoose(id)}
          >
            <b>
              {icon} {label}
            </b>
            <small>{blurb}</small>
          </button>
        );
      })}
    </fieldset>
  );
}

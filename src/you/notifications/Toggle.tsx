import { useId } from 'preact/hooks';
import styles from './notifications.module.css';

interface Props {
  label: string;
  hint?: string;
  isOn: boolean;
  disabled?: boolean;
  onToggle(on: boolean): void;
}

export function Toggle({ label, hint, isOn, disabled, onToggle }: Props) {
  const id = useId();
  return (
    <label class={`switch ${styles.toggle}`}>
      <span>
        <b id={id}>{label}</b>
        {hint && <small id={`${id}-hint`}>{hint}</small>}
      </span>
      <span class={styles.state} aria-hidden="true">
        {isOn ? 'On' : 'Off'}
      </span>
      <input
        type="checkbox"
        aria-labelledby={id}
        aria-describedby={hint && `${id}-hint`}
        checked={isOn}
        disabled={disabled}
        onChange={() => onToggle(!isOn)}
      />
    </label>
  );
}

import { useId } from 'preact/hooks';
import styles from './notifications.module.css';

interface Props {
  label: string;
  hint: string;
  isOn: boolean;
  onToggle(on: boolean): void;
}

export function Toggle({ label, hint, isOn, onToggle }: Props) {
  const id = useId();
  return (
    <label class={`switch ${styles.toggle}`}>
      <span>
        <b id={id}>{label}</b>
        <small id={`${id}-hint`}>{hint}</small>
      </span>
      <span class={styles.state} aria-hidden="true">
        {isOn ? 'On' : 'Off'}
      </span>
      <input
        type="checkbox"
        aria-labelledby={id}
        aria-describedby={`${id}-hint`}
        checked={isOn}
        onChange={() => onToggle(!isOn)}
      />
    </label>
  );
}

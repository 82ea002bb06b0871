import type { ComponentChildren } from 'preact';
import { useEffect, useRef, useState } from 'preact/hooks';
import styles from './ActionButton.module.css';

interface Props {
  /** What the tap does. Until it is done, the button shows that it is busy and ignores other taps. */
  onAct(): Promise<unknown>;
  class?: string;
  disabled?: boolean;
  'aria-label'?: string;
  'aria-pressed'?: boolean;
  children: ComponentChildren;
}

/** A button whose work takes a moment. */
export function ActionButton({ onAct, class: className = 'btn', ...rest }: Props) {
  const [isBusy, setBusy] = useState(false);
  const isRunning = useRef(false);
  const isThere = useRef(true);
  useEffect(
    () => () => {
      isThere.current = false;
    },
    [],
  );
  const act = async (): Promise<void> => {
    if (isRunning.current) return;
    isRunning.current = true;
    setBusy(true);
    try {
      await onAct();
    } finally {
      isRunning.current = false;
      if (isThere.current) setBusy(false);
    }
  };
  return (
    <button
      type="button"
      {...rest}
      class={`${className} ${styles.action}`}
      aria-busy={isBusy}
      onClick={act}
    />
  );
}

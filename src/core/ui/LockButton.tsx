import type { ComponentChildren } from 'preact';
import { useEffect, useState } from 'preact/hooks';
import styles from './LockButton.module.css';
import { isStray } from './strayTap';

interface Props {
  class: string;
  /** There is nothing to lock now, but the button keeps its place, and the keyboard's focus. */
  isIdle?: boolean;
  disabled?: boolean;
  /** Whether the person may not have seen everything that would be locked. Each press asks, and shows more of it. */
  isUnseen?(): boolean;
  onLock(): void;
  children: ComponentChildren;
}

const AGAIN = 'Press again to lock';
const SAID_MS = 2500;

/** A lock can't be undone, so after a tap that may have been meant for something else, it asks for another one. */
export function LockButton(props: Props) {
  const { class: className, isIdle, disabled, isUnseen, onLock, children } = props;
  const [isAsking, ask] = useState(false);
  useEffect(() => {
    if (!isAsking) return;
    const timer = setTimeout(ask, SAID_MS, false);
    return () => clearTimeout(timer);
  }, [isAsking]);
  // It was asked about other picks than those that would be locked now.
  useEffect(() => ask(false), [children]);
  const press = (event: MouseEvent): void => {
    if (isIdle) return;
    const isDoubtful = isUnseen?.() === true || isStray(event);
    ask(isDoubtful);
    if (!isDoubtful) onLock();
  };
  return (
    <>
      <span class="visually-hidden" role="status">
        {isAsking && AGAIN}
      </span>
      <button
        type="button"
        class={isAsking ? `${className} ${styles.again}` : className}
        aria-disabled={isIdle}
        disabled={disabled}
        onClick={press}
      >
        {isAsking ? AGAIN : children}
      </button>
    </>
  );
}

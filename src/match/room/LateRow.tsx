import type { ComponentChildren } from 'preact';
import { useEffect, useState } from 'preact/hooks';
import styles from './LateRow.module.css';

interface Props {
  isEmpty: boolean;
  children: ComponentChildren;
}

/** A row that may come while somebody is looking at what lies below: then it makes room for itself gently. */
export function LateRow({ isEmpty, children }: Props) {
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    if (isEmpty) setLate(true);
  }, [isEmpty]);
  return isEmpty ? null : <div class={isLate ? styles.late : undefined}>{children}</div>;
}

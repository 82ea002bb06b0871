import type { ComponentChildren } from 'preact';
import { useEffect, useState } from 'preact/hooks';
import styles from './LateRow.module.css';

interface Props {
  isEmpty: boolean;
  children: ComponentChildren;
}

/** A row that may come while somebody looks at what lies below it: then it makes its room gently. */
export function LateRow({ isEmpty, children }: Props) {
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    if (isEmpty) setLate(true);
  }, [isEmpty]);
  return isEmpty ? null : <div class={isLate ? styles.late : undefined}>{children}</div>;
}

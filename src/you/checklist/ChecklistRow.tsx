import type { ComponentChildren } from 'preact';
import type { SetupChecklistItem } from '../../domain/alerts/phoneSetup';
import styles from './checklist.module.css';

interface Props {
  status: SetupChecklistItem['status'];
  title: string;
  children: ComponentChildren;
}

const MARKS = {
  ok: ['✅', 'Done'],
  todo: ['⚠️', 'To fix'],
  info: ['ℹ️', 'Good to know'],
} as const;

export function ChecklistRow({ status, title, children }: Props) {
  const [mark, meaning] = MARKS[status];
  return (
    <li class={`card ${styles.row} ${styles[status]}`}>
      {/* A new mark is a new element and plays its animation, so a line that is done ticks itself off. */}
      <span key={status} class={styles.mark} role="img" aria-label={meaning}>
        {mark}
      </span>
      <div>
        <h3>{title}</h3>
        {children}
      </div>
    </li>
  );
}

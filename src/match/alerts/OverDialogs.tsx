import { type ComponentChildren, createPortal } from 'preact';
import { useEffect, useLayoutEffect, useMemo, useRef, useState } from 'preact/hooks';
import styles from './OverDialogs.module.css';

interface Props {
  /** Another value: something new came, and belongs over what is open by now. */
  news: unknown;
  children: ComponentChildren;
}

/**
 * Shows its content over an open modal dialog, too. The browser puts a dialog over everything and lets only
 * what is in it be seen and touched, so the content moves in for as long as the dialog is open.
 */
export function OverDialogs({ news, children }: Props) {
  const [closed, setClosed] = useState(0);
  const dialog = useMemo(
    () => [...document.querySelectorAll('dialog:modal')].at(-1),
    [news, closed],
  );
  useEffect(() => {
    const leave = (): void => setClosed(count => count + 1);
    dialog?.addEventListener('close', leave);
    return () => dialog?.removeEventListener('close', leave);
  }, [dialog]);
  return dialog ? createPortal(<Layer>{children}</Layer>, dialog) : children;
}

function Layer({ children }: Pick<Props, 'children'>) {
  const layer = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => layer.current?.showPopover?.(), []);
  return (
    <div ref={layer} class={styles.layer} popover="manual">
      {children}
    </div>
  );
}

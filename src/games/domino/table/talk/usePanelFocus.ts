import { useLayoutEffect, useRef } from 'preact/hooks';
import type { TableDesk } from '../tableState';

/** A panel above the hand. Escape closes it, and the focus goes back to the button that opened it. */
export const usePanelFocus = <Panel extends HTMLElement>(desk: TableDesk) => {
  const panel = useRef<Panel>(null);
  useLayoutEffect(() => {
    const opener = document.activeElement;
    const element = panel.current;
    return () => {
      const isInside = element?.contains(document.activeElement);
      if (isInside && opener instanceof HTMLElement && opener.isConnected) opener.focus();
    };
  }, []);
  const close = (): void => {
    desk.state.panel = null;
    desk.draw();
  };
  return {
    panel,
    close,
    onKeyDown(event: KeyboardEvent): void {
      if (event.key !== 'Escape') return;
      // The table would drop the selected tile.
      event.stopPropagation();
      close();
    },
  };
};

import type { RefObject } from 'preact';
import { useEffect, useRef } from 'preact/hooks';

/** A sheet that is let go below this part of its height closes; so does one that is thrown down. */
const CLOSE_AT = 1 / 3;
const THROW_PX_PER_MS = 0.5;

/**
 * Lets the finger pull down the dialog around an element by its head, as far as that comes from below.
 * Buttons in the head stay buttons.
 */
export const useSheetDrag = (inside: RefObject<HTMLElement | null>, onClose: () => void): void => {
  const close = useRef(onClose);
  close.current = onClose;

  useEffect(() => {
    const sheet = inside.current?.closest('dialog');
    const head = sheet?.querySelector<HTMLElement>('.dialog-head');
    if (!sheet || !head) return;
    let start: { y: number; at: number } | null = null;
    let pulled = 0;

    const onDown = (event: PointerEvent): void => {
      const isButton = event.target instanceof Element && event.target.closest('button, a');
      const comesFromBelow = sheet.getBoundingClientRect().bottom >= window.innerHeight - 1;
      if (event.pointerType === 'mouse' || isButton || !comesFromBelow) return;
      start = { y: event.clientY, at: event.timeStamp };
      head.setPointerCapture(event.pointerId);
    };
    const onMove = (event: PointerEvent): void => {
      if (!start) return;
      pulled = Math.max(0, event.clientY - start.y);
      sheet.style.translate = `0 ${pulled}px`;
    };
    const onUp = (event: PointerEvent): void => {
      if (!start) return;
      const speed = pulled / Math.max(1, event.timeStamp - start.at);
      const isClosing =
        event.type === 'pointerup' &&
        (pulled > sheet.offsetHeight * CLOSE_AT || speed > THROW_PX_PER_MS);
      start = null;
      pulled = 0;
      if (isClosing) {
        close.current();
        return;
      }
      sheet.style.transition = 'translate var(--move) var(--ease)';
      sheet.style.translate = '';
      sheet.addEventListener('transitionend', () => sheet.style.removeProperty('transition'), {
        once: true,
      });
    };

    // The head scrolls nothing, so every move there belongs to the sheet.
    head.style.touchAction = 'none';
    head.addEventListener('pointerdown', onDown);
    head.addEventListener('pointermove', onMove);
    head.addEventListener('pointerup', onUp);
    head.addEventListener('pointercancel', onUp);
    return () => {
      head.removeEventListener('pointerdown', onDown);
      head.removeEventListener('pointermove', onMove);
      head.removeEventListener('pointerup', onUp);
      head.removeEventListener('pointercancel', onUp);
    };
  }, []);
};

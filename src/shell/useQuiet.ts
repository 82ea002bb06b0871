import { useEffect, useState } from 'preact/hooks';

/** This long after the last touch, nobody is in the middle of something. */
const REST_MS = 4000;
/** People who are writing also stop to think. */
const THINKING_MS = 30_000;
const LOOK_MS = 200;

const TOUCHES = ['pointerdown', 'touchend', 'wheel', 'keydown'] as const;
const WINDOW = 'dialog.dialog';
const TEXT_FIELD = 'textarea, input:not([type=checkbox], [type=radio], [type=file])';

let touchedAt = 0;

const noteTouch = ({ target }: Event): void => {
  // Closing one window is no reason to hold up the next.
  if (!(target instanceof Element && target.closest(WINDOW))) touchedAt = Date.now();
};

const isWriting = (): boolean => {
  const field = document.activeElement;
  return Boolean(field?.matches(TEXT_FIELD) && (field as HTMLInputElement).value);
};

const isQuietNow = (): boolean => {
  // A window that opens unseen could be over before anybody looks.
  if (document.hidden || document.querySelector(`${WINDOW}[open]`)) return false;
  return Date.now() - touchedAt >= (isWriting() ? THINKING_MS : REST_MS);
};

/** Whether a window may open now without interrupting the person; it is watched only while `isAsked`. */
export const useQuiet = (isAsked: boolean): boolean => {
  const [isQuiet, setQuiet] = useState(false);
  useEffect(() => {
    for (const touch of TOUCHES) window.addEventListener(touch, noteTouch, { passive: true });
    return () => {
      for (const touch of TOUCHES) window.removeEventListener(touch, noteTouch);
    };
  }, []);
  useEffect(() => {
    if (!isAsked) return;
    const look = (): void => setQuiet(isQuietNow());
    look();
    const timer = setInterval(look, LOOK_MS);
    return () => {
      clearInterval(timer);
      setQuiet(false);
    };
  }, [isAsked]);
  return isQuiet;
};

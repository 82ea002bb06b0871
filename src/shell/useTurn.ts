import { useEffect, useRef, useState } from 'preact/hooks';
import { afterPaint } from '../core/loading/afterPaint';
import { type Turn, whoseTurn } from './turns';

/** Whether the person has touched the page itself: what lies over it doesn't count. */
const usePageUse = (): boolean => {
  const [isInUse, setInUse] = useState(false);
  useEffect(() => {
    const events = ['pointerdown', 'keydown'] as const;
    const stop = (): void => {
      for (const event of events) window.removeEventListener(event, note);
    };
    const note = ({ target }: Event): void => {
      if (!(target instanceof Element && target.closest('#page'))) return;
      stop();
      afterPaint(() => setInUse(true));
    };
    for (const event of events) window.addEventListener(event, note, { passive: true });
    return stop;
  }, []);
  return isInUse;
};

/** Which of those that are due may be there now. */
export const useTurn = (
  due: Readonly<Partial<Record<Turn, boolean>>>,
  isScreenFilled: boolean,
): Turn | null => {
  const open = useRef<Turn | null>(null);
  const isInUse = usePageUse();
  const wanted = (Object.keys(due) as Turn[]).filter(turn => due[turn]);
  open.current = whoseTurn({ due: wanted, open: open.current, isScreenFilled, isInUse });
  return open.current;
};

import { useEffect, useRef } from 'preact/hooks';
import { useRedraw } from '../page/useRedraw';
import { untouchedMs } from './touches';

interface Options {
  /** How long nothing moves after the last touch, in ms. */
  restMs: number;
  /** What the person has chosen to see: a new choice shows the newest version at once. */
  choice?: string;
  /** Something else that must not be disturbed is under way. */
  isBusy?: boolean;
}

/** A list's contents. They don't change while somebody touches the page, so that nothing moves away from a finger. */
export const useStill = <T>(newest: T, { restMs, choice, isBusy = false }: Options): T => {
  const still = useRef({ value: newest, choice });
  const busyAt = useRef(Number.NEGATIVE_INFINITY);
  const wasBusy = useRef(isBusy);
  if (isBusy || wasBusy.current) busyAt.current = performance.now();
  wasBusy.current = isBusy;

  const restLeft = (): number =>
    restMs - Math.min(untouchedMs(), performance.now() - busyAt.current);
  if (choice !== still.current.choice || restLeft() <= 0) still.current = { value: newest, choice };

  const redraw = useRedraw();
  const isLate = still.current.value !== newest && !isBusy;
  useEffect(() => {
    if (!isLate) return;
    let timer: ReturnType<typeof setTimeout>;
    const look = (): void => {
      const left = restLeft();
      if (left > 0) timer = setTimeout(look, left);
      else redraw();
    };
    look();
    return () => clearTimeout(timer);
  }, [isLate]);
  return still.current.value;
};

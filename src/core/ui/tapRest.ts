import type { RefObject } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';

/** What has just appeared under the thumb can't be pressed for a moment, or a double tap would hit it as well. */

const DOUBLE_TAP_MS = 400;

const rest = (element: HTMLElement | null): (() => void) | undefined => {
  if (!element) return;
  const { style } = element;
  style.pointerEvents = 'none';
  const wake = (): void => {
    style.pointerEvents = '';
  };
  const timer = setTimeout(wake, DOUBLE_TAP_MS);
  return () => {
    clearTimeout(timer);
    wake();
  };
};

/** For whatever replaces the tapped button. A new `step` means that there are other buttons now. */
export const useRestAtFirst = <E extends HTMLElement>(step?: unknown): RefObject<E | null> => {
  const element = useRef<E>(null);
  useLayoutEffect(() => rest(element.current), [step]);
  return element;
};

/** For a list whose rows disappear with a tap, as the next one moves up. */
export const useRestWhenShorter = <E extends HTMLElement>(rows: number): RefObject<E | null> => {
  const list = useRef<E>(null);
  const before = useRef(rows);
  useLayoutEffect(() => {
    const isShorter = rows < before.current;
    before.current = rows;
    return isShorter ? rest(list.current) : undefined;
  }, [rows]);
  return list;
};

/** For a dialog that closes with a tap: what was behind it can't be pressed for a moment. */
export const useRestAfterwards = (): void => {
  useLayoutEffect(() => () => void rest(document.body), []);
};

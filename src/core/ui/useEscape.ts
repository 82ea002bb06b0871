import { useEffect, useRef } from 'preact/hooks';

type KeyTarget = Pick<EventTarget, 'addEventListener' | 'removeEventListener'>;

/** Returns the way to stop. */
export const onEscape = (target: KeyTarget, close: () => void): (() => void) => {
  const onKey = (event: Event): void => {
    if ((event as KeyboardEvent).key === 'Escape') close();
  };
  target.addEventListener('keydown', onKey);
  return () => target.removeEventListener('keydown', onKey);
};

/** Listens while its component is shown and there is something to close. */
export const useEscape = (close?: (() => void) | null): void => {
  const latest = useRef(close);
  latest.current = close;
  const listens = Boolean(close);
  useEffect(() => (listens ? onEscape(window, () => latest.current?.()) : undefined), [listens]);
};

/**
 * Keeps a list of messages in order of arrival, with timers stored by key that remove each message
 * after `lifeMs`. Adding, patching and closing all end in `show`, which cancels the timers of keys
 * that are gone, swaps the list and then reports it to `onChange`.
 */
interface Toast {
  key: string;
}

/** Short messages that go by themselves. When there are too many, the oldest makes way. */
export const createToastStack = <T extends Toast>(
  most: number,
  lifeMs: number,
  onChange: (toasts: readonly T[]) => void,
) => {
  const timers = new Map<string, ReturnType<typeof setTimeout>>();
  let toasts: readonly T[] = [];

  const show = (next: readonly T[]): void => {
    for (const [key, timer] of timers) {
      if (next.some(toast => toast.key === key)) continue;
      clearTimeout(timer);
      timers.delete(key);
    }
    toasts = next;
    onChange(toasts);
  };
  const close = (key: string): void => show(toasts.filter(toast => toast.key !== key));

  return {
    all: () => toasts,
    close,
    add(...added: T[]): void {
      // Timers start before the list is cut, so that `show` also cancels those of toasts that
      // don't fit: with `most` at 3, a fourth toast pushes out the first and its timer.
      for (const { key } of added) timers.set(key, setTimeout(close, lifeMs, key));
      show([...toasts, ...added].slice(-most));
    },
    /** Adds to a toast that is still there. */
    patch(key: string, more: Partial<T>): void {
      if (!toasts.some(toast => toast.key === key)) return;
      show(toasts.map(toast => (toast.key === key ? { ...toast, ...more } : toast)));
    },
    stop(): void {
      // The list is emptied without a call of `onChange`.
      for (const timer of timers.values()) clearTimeout(timer);
      timers.clear();
      toasts = [];
    },
  };
};

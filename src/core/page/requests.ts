/**
 * What a page asks of the shell around it, such as "open the welcome tour". Its pop-ups arrive later than the
 * page: a request that nobody has heard yet waits for them.
 */

const unheard = new Set<string>();

export const raiseRequest = (event: string): void => {
  unheard.add(event);
  window.dispatchEvent(new Event(event));
};

/** Answers how to stop. */
export const onRequest = (event: string, answer: () => void): (() => void) => {
  const hear = (): void => {
    unheard.delete(event);
    answer();
  };
  window.addEventListener(event, hear);
  if (unheard.has(event)) hear();
  return () => window.removeEventListener(event, hear);
};

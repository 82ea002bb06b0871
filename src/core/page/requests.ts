/**
 * What a page asks of the shell around it, such as "open the welcome tour". The shell's pop-ups are loaded later
 * than the page, so a request that nobody has answered yet waits for them.
 */

const unheard = new Set<string>();

export const raiseRequest = (event: string): void => {
  unheard.add(event);
  window.dispatchEvent(new Event(event));
};

/** Returns the way to stop. */
export const onRequest = (event: string, answer: () => void): (() => void) => {
  const hear = (): void => {
    unheard.delete(event);
    answer();
  };
  window.addEventListener(event, hear);
  if (unheard.has(event)) hear();
  return () => window.removeEventListener(event, hear);
};

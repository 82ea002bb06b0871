/** For the `ref` of whatever takes a pressed control's place, so that the keyboard goes on from there. */
export const focusIt = (element: HTMLElement | null): void => element?.focus();

/** As the `ref` of what takes the place of a pressed control, so that the keyboard goes on from there. */
export const focusIt = (element: HTMLElement | null): void => element?.focus();

let isReady = false;

/** Whether the tour is here already, for somebody who has just made an account. */
export const isTourReady = (): boolean => isReady;
export const tellTourReady = (): void => {
  isReady = true;
};

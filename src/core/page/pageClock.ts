/** Server time minus this device's, in ms; 0 until it is known. */
let readOffset = (): number => 0;

export const followServerClock = (offset: () => number): void => {
  readOffset = offset;
};

/** The time by which matches open and close: the server's, whatever this device's clock says. */
export const pageNow = (): number => Date.now() + readOffset();

/** Server time minus this device's, in ms; 0 until it is known. */
let readOffset = (): number => 0;

export const followServerClock = (offset: () => number): void => {
  readOffset = offset;
};

/** The time by which matches open and close: the server's, whatever this device's clock says. */
export const pageNow = (): number => Date.now() + readOffset();

const LOOK_MS = 5000;
const JUMP_MS = 2000;

/** The server gives its time when the page connects; if the device's clock changes later, it must be asked again. */
export const watchDeviceClock = (ask: () => void): void => {
  const started = (): number => Date.now() - performance.now();
  let known = started();
  setInterval(() => {
    const now = started();
    if (Math.abs(now - known) > JUMP_MS) ask();
    known = now;
  }, LOOK_MS);
};

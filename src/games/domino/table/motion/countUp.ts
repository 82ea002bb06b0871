const COUNT_MS = 900;

/** A number that runs up to its value, fast at first. It stops when it is no longer shown. */
export const countUp = (element: Element, target: number): void => {
  const start = performance.now();
  const frame = (now: number): void => {
    const part = Math.min(1, Math.max(0, now - start) / COUNT_MS);
    element.textContent = String(Math.round(target * (1 - (1 - part) ** 3)));
    if (part < 1 && element.isConnected) requestAnimationFrame(frame);
  };
  requestAnimationFrame(frame);
};

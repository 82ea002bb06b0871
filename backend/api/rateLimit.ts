/** Lets each address through `most` times in a window of time. */
export const createRateLimit = (most: number, windowMs: number, clock: () => number) => {
  let counts = new Map<string, number>();
  let windowEnd = 0;
  return (address: string): boolean => {
    const now = clock();
    // A window that ends later than a new one would was opened before the clock was set back.
    if (now >= windowEnd || windowEnd > now + windowMs) {
      counts = new Map();
      windowEnd = now + windowMs;
    }
    const count = (counts.get(address) ?? 0) + 1;
    counts.set(address, count);
    return count <= most;
  };
};

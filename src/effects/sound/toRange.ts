/** Anything but a finite number counts as the lower bound. */
export const toRange = (value: unknown, low: number, high: number): number =>
  Number.isFinite(value) ? Math.min(high, Math.max(low, value as number)) : low;

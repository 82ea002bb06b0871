const STEP = 1831565813;

/** A repeatable source of numbers from 0 up to 1 (mulberry32): one seed, one sequence, on every device. */
export const seededRandom = (seed: unknown): (() => number) => {
  let state = Number(seed) >>> 0;
  return () => {
    state = (state + STEP) >>> 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296;
  };
};

/** Turns any text (a match id, say) into a seed: the 32-bit FNV-1a hash over its code units. */
export const fnv1a = (value: unknown): number => {
  const text = String(value ?? '');
  let hash = 2166136261;
  for (let place = 0; place < text.length; place++) {
    hash = Math.imul(hash ^ text.charCodeAt(place), 16777619);
  }
  return hash >>> 0;
};

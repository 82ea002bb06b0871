import { seededRandom } from '../../domain/base/seededRandom';
import type { Rng } from './types';

/** One seed, one sequence, in the page and on the server: a deal can be repeated anywhere. */
export const makeRng = (seed: number): Rng => seededRandom(seed);

export const randomSeed = (): number => {
  try {
    return crypto.getRandomValues(new Uint32Array(1))[0]!;
  } catch {
    return Math.floor(Math.random() * 2 ** 32);
  }
};

/** A shuffled copy, which takes one draw for each item but the first. */
export const shuffle = <Item>(list: readonly Item[], rng: Rng): Item[] => {
  const mixed = [...list];
  for (let last = mixed.length - 1; last > 0; last--) {
    const pick = Math.floor(rng() * (last + 1));
    [mixed[last], mixed[pick]] = [mixed[pick]!, mixed[last]!];
  }
  return mixed;
};

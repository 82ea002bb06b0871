import { fnv1a, seededRandom } from '../../src/domain/base/seededRandom';

export type Random = () => number;

/** Chance for one purpose: the same season and the same words always give the same numbers. */
export const randomFor = (seed: number, ...purpose: (string | number)[]): Random =>
  seededRandom(fnv1a([seed, ...purpose].join(':')));

export const pick = <T>(random: Random, list: readonly T[]): T =>
  list[Math.floor(random() * list.length)]!;

/** A whole number from `from` to `to`, both included. */
export const between = (random: Random, from: number, to: number): number =>
  from + Math.floor(random() * (to - from + 1));

export const shuffled = <T>(random: Random, list: readonly T[]): T[] =>
  list
    .map(item => ({ item, place: random() }))
    .sort((a, b) => a.place - b.place)
    .map(({ item }) => item);

/** One of the list; an item with twice the weight comes twice as often. */
export const pickWeighted = <T>(
  random: Random,
  list: readonly T[],
  weightOf: (item: T) => number,
): T => {
  let sum = 0;
  for (const item of list) sum += weightOf(item);
  let left = random() * sum;
  for (const item of list) {
    left -= weightOf(item);
    if (left < 0) return item;
  }
  return list.at(-1)!;
};

/** How often something happens that happens `mean` times on average. */
export const countOf = (random: Random, mean: number): number => {
  const limit = Math.exp(-mean);
  let count = 0;
  for (let left = random(); left > limit; left *= random()) count += 1;
  return count;
};

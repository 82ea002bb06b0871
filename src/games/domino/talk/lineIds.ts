import { shuffle } from '../random';
import type { BotMemory, Rng } from '../types';
import { copyPlain } from '../values';
import {
  FLAVOUR_COUNT,
  familyCount,
  type LineFamilyLetter,
  lineCount,
  type TalkTier,
} from './counts';

/** Bots speak in line ids: a list, a place in it, and perhaps a few words before or after it. */

/** How often a line gets words before it, or otherwise after it. */
const FLAVOUR_CHANCES: Record<TalkTier, { prefix: number; suffix: number }> = {
  f: { prefix: 0.18, suffix: 0.14 },
  s: { prefix: 0.25, suffix: 0.2 },
  x: { prefix: 0.3, suffix: 0.25 },
};

const SUFFIX_LETTERS = '0abcdef';

/** The numbers from 1 to `count`; the last is said first. */
export const shuffledBag = (count: number, rng: Rng): number[] =>
  shuffle(
    Array.from({ length: count }, (_, index) => index + 1),
    rng,
  );

/** Never the one that was used last. */
const pickFlavour = (last: number, rng: Rng): number => {
  const pick = 1 + Math.floor(rng() * FLAVOUR_COUNT);
  return pick === last ? (pick % FLAVOUR_COUNT) + 1 : pick;
};

const flavourTail = (memory: BotMemory, tier: TalkTier, rng: Rng): string => {
  const { prefix, suffix } = FLAVOUR_CHANCES[tier];
  memory.fl ??= { p: 0, s: 0 };
  if (rng() < prefix) {
    memory.fl.p = pickFlavour(memory.fl.p, rng);
    return `_${memory.fl.p}0`;
  }
  if (rng() < suffix) {
    memory.fl.s = pickFlavour(memory.fl.s, rng);
    return `_0${SUFFIX_LETTERS[memory.fl.s]}`;
  }
  return '';
};

/**
 * A copy that may be changed, made for every command. Bags are replaced whole, never changed, so the
 * copies share them.
 */
export const copyMemory = (memory: BotMemory): BotMemory => {
  const { bag, lk, dd } = memory;
  return {
    ...copyPlain({ ...memory, bag: undefined, lk: undefined, dd: undefined }),
    ...(bag && { bag: { ...bag } }),
    ...(lk && { lk: { ...lk } }),
    ...(dd && { dd: { ...dd } }),
  };
};

/** Every line of a list is said once before any comes back. */
export const pickLineId = (
  memory: BotMemory,
  tier: TalkTier,
  category: string,
  rng: Rng,
  family?: LineFamilyLetter,
): string => {
  const list = `${family ?? ''}${tier}${category}`;
  memory.bag ??= {};
  memory.lk ??= {};
  let bag = memory.bag[list];
  if (!bag?.length) {
    const count = family ? familyCount(family, tier, category) : lineCount(tier, category);
    bag = shuffledBag(count, rng);
    const last = bag.length - 1;
    if (last > 0 && bag[last] === memory.lk[list]) {
      [bag[0], bag[last]] = [bag[last]!, bag[0]!];
    }
  }
  const place = bag.at(-1)!;
  memory.bag[list] = bag.slice(0, -1);
  memory.lk[list] = place;
  return list + place + flavourTail(memory, tier, rng);
};

import { setTimeout as pause } from 'node:timers/promises';
import { breathe } from '../base/breathe';
import type { Device } from './devices';
import { type PhoneMemory, serviceOf } from './phoneMemory';

/** Phones that are called at the same time. */
const LINES = 32;
/** A call that takes longer goes on beside the others, and the next phone gets the line. */
const PATIENCE_MS = 500;
/** How many calls go to a push service that has never answered, before it does or all others have been called. */
const FEW = 4;

/** Resolves with the first end, good or bad, or when it takes too long. */
const firstOf = (ends: readonly Promise<void>[]): Promise<void> =>
  Promise.race([
    ...ends.map(end => end.catch(() => {})),
    pause(PATIENCE_MS, undefined, { ref: false }),
  ]);

/**
 * Calls all phones, in such an order that those that never answer keep nobody else waiting. `call` tells whether there
 * was an answer. Resolves when the last one has ended.
 */
export const callPhones = async <T extends { device: Device }>(
  calls: readonly T[],
  memory: PhoneMemory,
  call: (one: T) => Promise<boolean>,
): Promise<void> => {
  const ends: Promise<void>[] = [];
  const silent: Device[] = [];
  let answers = 0;

  const isKnown = ({ device }: T): boolean => memory.isServiceKnown(device);
  /** Phones that answered last time come first, then the new ones. */
  const rank = ({ device }: T): number => memory.silences(device) ?? 0.5;

  async function* inOrder(): AsyncGenerator<T> {
    const begun = new Map<string, number>();
    const late: T[] = [];
    for (const one of [...calls].sort((a, b) => rank(a) - rank(b))) {
      const service = serviceOf(one.device);
      const count = begun.get(service) ?? 0;
      begun.set(service, count + 1);
      if (count < FEW || isKnown(one)) yield one;
      else late.push(one);
    }
    // The first answer tells which services are there.
    if (late.length) await firstOf(ends);
    yield* late.filter(isKnown);
    yield* late.filter(one => !isKnown(one));
  }

  const follow = async (one: T): Promise<void> => {
    const { device } = one;
    const wasResting = memory.isResting(device);
    const hasAnswered = await call(one);
    if (wasResting) return;
    if (hasAnswered) {
      answers += 1;
      memory.note(device, true);
    } else silent.push(device);
  };

  const next = inOrder();
  const work = async (): Promise<void> => {
    for await (const one of next) {
      await breathe();
      const end = follow(one);
      ends.push(end);
      await firstOf([end]);
    }
  };
  await Promise.all(Array.from({ length: LINES }, work));
  await Promise.all(ends);
  // Where nobody answers, it is this server that has no line.
  if (answers) for (const device of silent) memory.note(device, false);
};

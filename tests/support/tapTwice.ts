import type { Locator } from 'playwright-core';
import { untilRead } from './readable';
import { stopClock } from './stopClock';

/** Between the two taps of somebody who taps twice, in ms. */
const TWICE_MS = 200;

export interface Spot {
  x: number;
  y: number;
}

/** The spot in the middle of its height, and at this part of its width. */
export const spotOf = async (thing: Locator, part = 0.5): Promise<Spot> => {
  const { x, y, width, height } = (await thing.boundingBox())!;
  return { x: x + width * part, y: y + height / 2 };
};

interface Options {
  part?: number;
  /** What happens before the first tap. */
  prepare?(spot: Spot): Promise<void>;
}

/** Taps twice, whatever lies there by then. However busy the machine is, the second tap comes as soon. */
export const tapTwice = async (thing: Locator, { part, prepare }: Options = {}): Promise<void> => {
  const page = thing.page();
  await thing.tap({ trial: true });
  await untilRead(thing);
  await stopClock(page);
  const { x, y } = await spotOf(thing, part);
  await prepare?.({ x, y });
  await page.touchscreen.tap(x, y);
  await page.clock.runFor(TWICE_MS);
  await page.touchscreen.tap(x, y);
  await page.clock.resume();
};

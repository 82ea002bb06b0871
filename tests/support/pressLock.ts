import type { Locator } from 'playwright-core';
import { expect } from 'vitest';

/** Locks the pick of a card. Right after something has moved, the button asks for a second press, and gets it. */
export const pressLock = (card: Locator): Promise<void> =>
  expect
    .poll(async () => {
      await card.locator('.lock-btn').click();
      return card.getByRole('button', { name: 'Press again to lock' }).count();
    })
    .toBe(0);

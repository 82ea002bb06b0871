import type { Locator } from 'playwright-core';
import { expect, vi } from 'vitest';

/** Locks the pick of a card. Right after something has moved, the button asks for a second press, and gets it. */
export const pressLock = async (card: Locator): Promise<void> => {
  const lock = card.getByRole('button', { name: /^(?:Lock prediction|Press again)/ });
  await lock.waitFor();
  await vi.waitFor(
    async () => {
      await lock.click();
      expect(await lock.count()).toBe(0);
    },
    { timeout: 10_000 },
  );
};

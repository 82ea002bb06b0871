import type { Locator } from 'playwright-core';

/** Locks the pick of a card. Right after something has moved, the button asks for a second press, and gets it. */
export const pressLock = async (card: Locator): Promise<void> => {
  const lock = card.getByRole('button', { name: /^(?:Lock prediction|Press again)/ });
  do await lock.click();
  while (await lock.count());
};

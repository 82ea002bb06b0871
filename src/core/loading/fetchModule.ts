/**
 * As long as a page is open, Firefox never asks again for a module whose file once didn't arrive, nor did Chrome until
 * the autumn of 2026.
 */
const ASKS_ONCE = /Firefox|Chrome\/1(?:[0-4]|5[0-5])/;
export const asksOnce = ASKS_ONCE.test(navigator.userAgent);

/** There, the page fetches the file itself, and the browser hears of the module when all of it is in the cache. */
export const fetchModule = async (address: string): Promise<void> => {
  try {
    const reply = await fetch(address);
    if (reply.ok) return void (await reply.blob());
  } catch {}
  throw new Error(`Failed to fetch dynamically imported module: ${address}`);
};

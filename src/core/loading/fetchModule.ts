/**
 * Until the autumn of 2026, Firefox and Chrome never asked again for a module whose file once didn't arrive, as long as
 * the page was open.
 */
const ASKS_ONCE = /Firefox\/1[0-5]|Chrome\/1(?:[0-4]|5[0-5])/;
export const asksOnce = ASKS_ONCE.test(navigator.userAgent);

/** There, the page fetches the file itself, and the browser hears of the module when all of it is in the cache. */
export const fetchModule = async (address: string): Promise<void> => {
  try {
    const reply = await fetch(address);
    if (reply.ok) return void (await reply.blob());
  } catch {}
  throw new Error(`Failed to fetch dynamically imported module: ${address}`);
};

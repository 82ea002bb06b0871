/**
 * What the first picture shows lies on the device. It is read while the app's files are still on their way:
 * the page itself starts the reading, see `vite.config.ts`.
 */
declare global {
  interface Window {
    fixturesAhead?: Promise<[keys: string[], entries: { ver?: unknown; data?: unknown }[]] | null>;
  }
}

export const EARLY_PREFIX = 'sub/cache_v2/fixtures/';

/** Kept entries by key, in the order of the store. */
export const earlyEntries = async (): Promise<ReadonlyMap<string, unknown>> => {
  const [keys = [], entries = []] = (await window.fixturesAhead?.catch(() => null)) ?? [];
  return new Map(keys.map((key, place) => [key, entries[place]]));
};

/** Where nothing arrives for so long, there is no line: also a very slow one answers sooner. */
const SILENCE_MS = 10_000;
/** So long a file that came tells how the line is. */
const FRESH_MS = 2000;

/** When the server's last answer came, and how long it had been waited for, in ms. */
let last = { at: 0, wait: 0 };
const listeners = new Set<(wait: number) => void>();

/** Whatever arrives tells of the line: on a busy page, nobody has to ask. */
export const followFiles = (): void => {
  new PerformanceObserver(list => {
    for (const entry of list.getEntries() as PerformanceResourceTiming[]) {
      // Out of the browser's cache, it proves nothing.
      if (!entry.transferSize) continue;
      last = { at: Date.now(), wait: entry.responseStart - entry.startTime };
      for (const listener of listeners) listener(last.wait);
    }
  }).observe({ type: 'resource' });
};

/** A network that wants a login answers everything with a page of its own. */
export const isOurs = ({ headers }: Response): boolean =>
  (headers.get('Content-Type') ?? '').includes('json');

/** How long an answer takes now, in ms; null where none comes. */
export const feelLine = async (): Promise<number | null> => {
  const asked = Date.now();
  // Only the "no" of a browser can be trusted.
  if (navigator.onLine === false) return null;
  if (asked - last.at < FRESH_MS) return last.wait;
  let hear = (_: number): void => {};
  const file = new Promise<number>(resolve => {
    hear = resolve;
  });
  listeners.add(hear);
  const silence = new AbortController();
  const timer = setTimeout(() => silence.abort(), SILENCE_MS);
  const { signal } = silence;
  const answer = fetch('/version.json', { cache: 'no-store', priority: 'high', signal })
    .then(reply => (isOurs(reply) ? Date.now() - asked : null))
    .catch(() => null)
    .finally(() => clearTimeout(timer));
  return Promise.race([file, answer]).finally(() => listeners.delete(hear));
};

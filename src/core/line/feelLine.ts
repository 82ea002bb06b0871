/** If nothing arrives for this long, there is no line: even a very slow one answers sooner. */
const SILENCE_MS = 10_000;
/** For how long a file that has arrived says what the line is like. */
const FRESH_MS = 2000;

/** When the server's last answer came, and how long it took, in ms. */
let last = { at: 0, wait: 0 };
const listeners = new Set<(wait: number) => void>();

/** Whatever arrives shows what the line is like, so a busy page needn't send a request for that. */
export const followFiles = (): void => {
  new PerformanceObserver(list => {
    for (const entry of list.getEntries() as PerformanceResourceTiming[]) {
      // A file from the browser's cache proves nothing.
      if (!entry.transferSize) continue;
      last = { at: Date.now(), wait: entry.responseStart - entry.startTime };
      for (const listener of listeners) listener(last.wait);
    }
  }).observe({ type: 'resource' });
};

/** A network that requires a login answers everything with a page of its own. */
export const isOurs = ({ headers }: Response): boolean =>
  (headers.get('Content-Type') ?? '').includes('json');

/** How long an answer takes now, in ms; null if none comes. */
export const feelLine = async (): Promise<number | null> => {
  const asked = Date.now();
  // A browser can only be trusted when it says that it is offline.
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

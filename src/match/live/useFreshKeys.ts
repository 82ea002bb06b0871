import { useEffect, useRef, useState } from 'preact/hooks';

export const FEED_FRESH_MS = 6000;

const NONE: ReadonlySet<string> = new Set();

interface Entry {
  key: string;
  /** Of a line of commentary. */
  seq?: number;
}

/**
 * The keys that arrived less than six seconds ago. What is there once everything has been answered for the
 * first time is not new, and neither is a commentary that comes late, all at once.
 */
export const useFreshKeys = (
  items: readonly Entry[],
  hasAnswered: boolean,
): ReadonlySet<string> => {
  const seen = useRef<Set<string> | null>(null);
  const hadCommentary = useRef(false);
  const timers = useRef(new Set<ReturnType<typeof setTimeout>>());
  const [fresh, setFresh] = useState(NONE);

  useEffect(() => {
    if (!hasAnswered) return;
    const known = seen.current;
    const added = items
      .filter(({ key, seq }) => known && !known.has(key) && (!seq || hadCommentary.current))
      .map(({ key }) => key);
    seen.current = new Set([...(known ?? []), ...items.map(({ key }) => key)]);
    hadCommentary.current ||= items.some(({ seq }) => seq);
    if (!added.length) return;

    setFresh(keys => new Set([...keys, ...added]));
    const timer = setTimeout(() => {
      timers.current.delete(timer);
      setFresh(keys => new Set([...keys].filter(key => !added.includes(key))));
    }, FEED_FRESH_MS);
    timers.current.add(timer);
  }, [items, hasAnswered]);

  useEffect(() => () => timers.current.forEach(clearTimeout), []);
  return fresh;
};

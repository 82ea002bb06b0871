/** The last things that happened in this page, for bug reports. Kept in memory only. */

const MOST_LINES = 25;
const LONGEST_LINE = 140;

const lines: string[] = [];

/** Automatic bug reports since the page was loaded, by reason and key. */
export const automaticBugs = new Set<string>();

export const noteEvent = (kind: string, text: unknown, now = Date.now()): void => {
  const time = new Date(now).toISOString().slice(11, 19);
  const line = String(text).replace(/\s+/g, ' ').slice(0, LONGEST_LINE);
  lines.push(`${time} ${kind}: ${line}`);
  if (lines.length > MOST_LINES) lines.shift();
};

export const trail = (): string[] => [...lines];

export const resetTrail = (): void => {
  lines.length = 0;
  automaticBugs.clear();
};

const messageOf = (value: unknown): unknown => (value as { message?: unknown } | null)?.message;

const consoleText = (value: unknown): string =>
  typeof value === 'string' ? value : String(messageOf(value) ?? '');

const noteConsole = (output: Console, level: 'error' | 'warn'): void => {
  const print = output[level];
  output[level] = (...values: unknown[]) => {
    try {
      noteEvent(`console.${level}`, values.map(consoleText).join(' '));
    } catch {}
    print.apply(output, values);
  };
};

const watched = new WeakSet<Window>();

/** Follows refused writes, errors and the console of a window; a second call does nothing. */
export const installBugTrail = (win: Window & { console?: Console } = window): void => {
  if (watched.has(win)) return;
  watched.add(win);
  win.addEventListener('trovalo:denied', event => {
    const { code, path } = (event as CustomEvent).detail ?? {};
    noteEvent('refused', `${code || 'denied'} at ${path || '?'}`);
  });
  win.addEventListener('error', event =>
    noteEvent('error', event.message || messageOf(event.error)),
  );
  win.addEventListener('unhandledrejection', event =>
    noteEvent('promise', messageOf(event.reason) ?? event.reason),
  );
  noteConsole(win.console ?? console, 'error');
  noteConsole(win.console ?? console, 'warn');
};

// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, expect, test, vi } from 'vitest';
import AdminToday from './AdminToday';

const HOUR_MS = 3_600_000;

// Rendering null unmounts the page, so the next test's queries on the document don't find what the
// last one left behind.
afterEach(() => render(null, document.body));

/**
 * Builds a stored report of the given age. The time is counted back from the clock at the moment
 * of the call, so a mock that calls this on each fetch gives a fresh report each time.
 */
const report = (hoursOld: number) => ({
  ts: Date.now() - hoursOld * HOUR_MS,
  level: 'warn',
  headline: 'A few things to watch: Data jobs.',
  lights: [{ id: 'jobs', label: 'Data jobs', icon: '🗂️', level: 'warn', text: 'Running late.' }],
});

/**
 * Taken from the page's own props, so the mocks here have to keep to what the page accepts.
 */
type Reads = Parameters<typeof AdminToday>[0]['services']['matches'];

const refresh = (): HTMLButtonElement => document.querySelector('button')!;
/**
 * The button is disabled while a read is under way, so an enabled button means that the read has
 * ended, whether it succeeded or failed.
 */
const isRead = () => vi.waitFor(() => expect(refresh().disabled).toBe(false));
const open = async (matches: Reads): Promise<void> => {
  await act(() => render(<AdminToday services={{ matches }} />, document.body));
  await isRead();
};
const text = (): string => document.body.textContent ?? '';
const alerts = (): (string | null)[] =>
  [...document.querySelectorAll('[role=alert]')].map(alert => alert.textContent);

test('a report that can’t be read isn’t mistaken for a server without one', async () => {
  // The first read fails and later ones succeed with null, which stands for a server that has
  // saved nothing. The page must tell these two apart.
  const fetchPulse = vi.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue(null);
  await open({ fetchPulse });
  expect(alerts()).toEqual([
    expect.stringContaining('Could not read the report. Check your connection and press Refresh.'),
  ]);
  expect(text()).not.toContain('No report yet');
  refresh().click();
  await vi.waitFor(() => expect(text()).toContain('No report yet.'));
  expect(alerts()).toEqual([]);
});

test('while the report is read again, the old one keeps its space but can’t be seen', async () => {
  // The empty function is a placeholder: the Promise constructor runs its callback at once, so
  // `answer` is already the real resolver on the line after it.
  let answer = (_: null): void => {};
  const late = new Promise<null>(resolve => {
    answer = resolve;
  });
  // The second read hangs until the test calls `answer`, which holds the page in its reading state
  // long enough to look at it.
  const fetchPulse = vi.fn().mockResolvedValueOnce(report(0)).mockReturnValue(late);
  await open({ fetchPulse });
  refresh().click();
  await vi.waitFor(() => expect(refresh().disabled).toBe(true));
  // The old report is still in the document, but inside the busy, inert wrapper of KeepsPlace.
  expect(document.querySelector('[aria-busy=true][inert]')?.textContent).toContain('Data jobs');
  answer(null);
  await isRead();
  expect(text()).not.toContain('Data jobs');
});

test('each light that is not green leads to the page that helps', async () => {
  const light = (id: string, level: string, text = 'Words.') => ({ id, label: id, level, text });
  const lights = [
    light('jobs', 'warn'),
    light('data', 'ok'),
    light('espn', 'unknown'),
    light('errors', 'bad', '3 errors. Open Error log.'),
  ];
  await open({ fetchPulse: async () => ({ ...report(0), lights }) });
  // The 'unknown' light is stored with a level that the reader turns into 'none', so it gets a
  // link like the others that aren't 'ok'. The 'errors' text already names its page, so those
  // words become the link instead of being added a second time.
  const texts = [...document.querySelectorAll('[data-light] p')].map(line => [
    line.textContent,
    line.querySelector('a')?.getAttribute('href'),
  ]);
  expect(texts).toEqual([
    ['Words. Open API health', '#/admin-api'],
    ['Words.', undefined],
    ['Words. Open API health', '#/admin-api'],
    ['3 errors. Open Error log.', '#/admin-errors'],
  ]);
});

// The two rows stand on either side of the age limit: 2 hours gives no alert, 3 hours gives one.
// The verdict's words stay the same in both.
test.each([
  [2, []],
  [3, [expect.stringContaining('The server has not reported for 3 h.')]],
])('a report of %d hours ago', async (hours, warnings) => {
  await open({ fetchPulse: async () => report(hours) });
  expect(alerts()).toEqual(warnings);
  expect(text()).toContain('⚠️ Worth a look');
});

test('somebody who comes back in the morning doesn’t find last night’s report', async () => {
  const fetchPulse = vi.fn(async () => report(0));
  await open({ fetchPulse });
  const comeBack = (): boolean => document.dispatchEvent(new Event('visibilitychange'));
  // Hardly any time has passed since opening, so this return must not read again.
  comeBack();
  expect(fetchPulse).toHaveBeenCalledTimes(1);
  // Without fake timers this changes just the date, so the real timers that waitFor needs keep
  // running.
  vi.setSystemTime(Date.now() + 12 * HOUR_MS);
  comeBack();
  await vi.waitFor(() => expect(fetchPulse).toHaveBeenCalledTimes(2));
  vi.useRealTimers();
});

test('the last seven days', async () => {
  // Three days without an issue count: 2027-01-01 to 2027-01-03.
  const calm = Object.fromEntries([1, 2, 3].map(day => [`2027-01-0${day}`, { level: 'ok' }]));
  const days = {
    ...calm,
    '2027-02-01': { level: 'ok', issues: 3 },
    '2027-02-02': { level: 'warn', issues: 2 },
    '2027-02-03': { level: 'bad' },
    '2027-02-04': { level: 'odd' },
    '2027-02-05': 'no record',
    'no-date': { level: 'bad', issues: 9 },
  };
  await open({ fetchPulse: async () => report(0), fetchPulseDays: async () => days });
  const tiles = [...document.querySelectorAll('li')].map(tile => tile.textContent);
  // The entry that isn't a record is dropped, which leaves eight. Sorted by key, 'no-date' comes
  // last, as letters follow digits, and the cut to seven removes 2027-01-01. 'no-date' is no valid
  // date, so its tile shows the key from the sixth character on: 'te'.
  expect(tiles).toEqual(['✓Sat', '✓Sun', '✓Mon', '2Tue', '!Wed', '!Thu', '9te']);
  const spoken = [...document.querySelectorAll('li > b')].map(tile =>
    tile.getAttribute('aria-label'),
  );
  // These are the Tuesday, Wednesday and Thursday tiles: one with a count, one without, and one
  // whose level has no word.
  expect(spoken.slice(3, 6)).toEqual([
    '2027-02-02: Watch, 2 things to look at',
    '2027-02-03: Fix now',
    '2027-02-04: no reading',
  ]);
});

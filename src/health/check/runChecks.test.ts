/*
 * Proves how a run words its verdicts, tries again after silence and copes with a lost connection.
 * The tests build checks from queues of prepared answers and hand them to `run`, which starts the
 * runner and then drives the fake clock until no timer is left. Silence is a promise that never
 * settles, and the connection is a function that the test supplies. The last test turns such
 * results into the text report.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { CheckAnswer, CheckContext, SystemCheckDef } from './check';
import { formatCheckReport } from './report';
import { runChecks, SLOW_CONNECTION_FIX } from './runChecks';

// With a fake clock, limits of up to 20 seconds pass at once.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const CTX = { isAdmin: false } as CheckContext;
const never = new Promise<never>(() => {});
const error = (message: string, code?: string) => Object.assign(new Error(message), { code });

/** Each try gets the next answer; functions are called, and may throw or wait. */
const check = (
  id: string,
  answers: readonly (CheckAnswer | undefined | (() => Promise<never>))[],
  more: Partial<SystemCheckDef> = {},
): SystemCheckDef => {
  // A copy, because `shift` empties it. Once it is used up, a further try gets undefined, which
  // counts as no answer.
  const left = [...answers];
  return {
    id,
    group: 'Group',
    label: `Label of ${id}`,
    fix: 'Own fix',
    run: () => {
      const next = left.shift();
      return (typeof next === 'function' ? next() : next) as CheckAnswer;
    },
    ...more,
  };
};

const run = async (
  checks: readonly SystemCheckDef[],
  options?: Parameters<typeof runChecks>[2],
) => {
  // Not awaited yet: the run waits for timers that move only in the next line, so awaiting it here
  // would hang.
  const results = runChecks(checks, CTX, options);
  await vi.runAllTimersAsync();
  return results;
};

const waits = () => never;

// An expected object names only the fields that matter to its row. The row with two slow tries
// also queues a pass, which a third try would pick up and so turn the test red.
test.each<[string, SystemCheckDef, object]>([
  [
    'a good answer needs no fix',
    check('a', [{ status: 'pass', detail: 'fine', fix: 'x' }]),
    { status: 'pass', detail: 'fine', fix: '' },
  ],
  [
    "a warning takes the check's own fix",
    check('a', [{ status: 'warn' }]),
    { status: 'warn', detail: '', fix: 'Own fix' },
  ],
  [
    'an answer brings a better one',
    check('a', [{ status: 'fail', fix: 'Better' }]),
    { fix: 'Better' },
  ],
  [
    'no answer at all',
    check('a', [undefined]),
    { status: 'fail', detail: 'The check gave no answer.' },
  ],
  [
    'an error is a failure, by its code',
    check('a', [() => Promise.reject(error('long story', 'PERMISSION_DENIED'))]),
    { status: 'fail', detail: 'PERMISSION_DENIED', fix: 'Own fix' },
  ],
  [
    'on a full disk, neither rules nor roles are to blame',
    check('a', [() => Promise.reject(error('DISK_FULL: no room', 'DISK_FULL'))]),
    { status: 'fail', detail: 'DISK_FULL', fix: expect.stringContaining('disk is full') },
  ],
  [
    'a slow first try gets a second one',
    check('a', [waits, { status: 'pass', detail: 'second' }]),
    { status: 'pass', detail: 'second' },
  ],
  [
    'two slow tries are a slow connection',
    check('a', [waits, waits, { status: 'pass' }]),
    { status: 'fail', detail: 'no answer in time (slow connection?)', fix: SLOW_CONNECTION_FIX },
  ],
  [
    'not for this person',
    check('a', [], { when: ({ isAdmin }) => isAdmin }),
    { status: 'skip', detail: 'Not for your role.', fix: '' },
  ],
])('%s', async (_, def, expected) => {
  expect(await run([def])).toMatchObject([expected]);
});

test('without a connection it says so once, and nobody waits long for what needs one', async () => {
  const onLine = vi.fn();
  const started = Date.now();
  // Each of the 20 uses up the brief limit of 1.5 seconds, 30 seconds in all; at the usual 20
  // seconds each it would be 400.
  const needing = Array.from({ length: 20 }, (_, at) => check(`net${at}`, [waits]));
  const results = await run([...needing, check('code', [{ status: 'pass' }])], {
    hasLine: async () => false,
    onLine,
  });
  expect(results.slice(0, 20)).toEqual(
    needing.map(() => expect.objectContaining({ detail: 'no connection', fix: '' })),
  );
  expect(results.at(-1)).toMatchObject({ status: 'pass' });
  expect(onLine).toHaveBeenCalledTimes(1);
  expect(Date.now() - started).toBeLessThan(60_000);
});

test('checks that had no connection get another turn once it is back, and the notice disappears', async () => {
  // The look before the first check and the one right after it find nothing; the next, a second
  // later, finds the connection. The slow check needs 5 seconds, so it passes only if the brief
  // limit has been lifted by then.
  const lines = [false, false, true];
  const onLine = vi.fn();
  const results = await run(
    [
      check('first', [waits, { status: 'pass' }]),
      check('slow', [() => new Promise(resolve => setTimeout(resolve, 5000, { status: 'pass' }))]),
    ],
    { hasLine: async () => lines.shift() ?? true, onLine },
  );
  expect(results.map(({ status }) => status)).toEqual(['pass', 'pass']);
  expect(onLine.mock.calls).toEqual([[true], [false]]);
});

test('the report lists everything that was tried, and what to do', async () => {
  const results = await run([
    check('a', [{ status: 'pass', detail: '12 ms' }]),
    check('b', [{ status: 'warn', detail: 'slow' }]),
    check('c', [{ status: 'manual' }]),
    check('d', [], { when: () => false }),
  ]);
  // The 59 seconds are cut off, not rounded: the report says 15:04.
  const when = new Date('2027-02-06T15:04:59Z');
  expect(formatCheckReport(results, { name: 'Lina', roles: ['photo'], build: '1.0', when })).toBe(
    [
      'System check · Lina (photo) · 2027-02-06 15:04 UTC · build 1.0',
      'Result: OK with 1 warning (1 passed, 1 to try by hand)',
      '✓ Label of a — 12 ms',
      '! Label of b — slow',
      '    Fix: Own fix',
      '☐ Label of c',
    ].join('\n'),
  );
  expect(formatCheckReport([], { when })).toBe(
    'System check · ? (no helper role) · 2027-02-06 15:04 UTC\nResult: ALL GOOD (0 passed, 0 to try by hand)',
  );
});

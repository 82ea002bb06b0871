// @vitest-environment happy-dom
import { afterEach, describe, expect, test, vi } from 'vitest';
import type { BrokenRule } from './broken';
import type { CheckContext } from './check';
import { ALL_CHECKS, CHECK_IDS, NEW_FEATURE_CHECKS } from './checkList';

const TABLES = import.meta.glob<readonly BrokenRule[]>('./checks/broken/*.ts', {
  eager: true,
  import: 'default',
});
const ROWS = Object.values(TABLES).flat();

/** These judge stored records, ask a server or need a real page: other tests turn them red. */
const LOOK_AROUND: readonly string[] = [
  'videoFeeds',
  'videoApiKey',
  'jobsOnTime',
  'recapData',
  'recapSpeed',
  'feedCache',
  'cardTitleFit',
  'ghMinutes',
  'espnSelf',
  'apkChannel',
  'pulseFresh',
  'liveBeat',
  'fetchVideosGuard',
  'scorebatProbe',
  'appLinks',
  'identityReport',
  'egyptSource',
  'dominoServer',
  'serverLock',
  'rulesProof',
  'africaQualData',
  'fairPlayReport',
];

/** A server as it should be: no stranger gets in, and everybody who lost a password gets the same answer. */
const fetch = async (path: string): Promise<Response> =>
  path === '/api/mail'
    ? Response.json({ ok: true, message: 'If that e-mail has an account, a link is on its way.' })
    : new Response(null, { status: 401 });

const NOWHERE = { window, document, fetch, services: {}, roles: [] } as unknown as CheckContext;
const runById = async (id: string) => ALL_CHECKS.find(check => check.id === id)!.run(NOWHERE);

afterEach(() => vi.restoreAllMocks());

const proofs = NEW_FEATURE_CHECKS.map(({ id }) => id).filter(id => !LOOK_AROUND.includes(id));

// These come first: the app remembers what a wrong rule answered.
test.each(proofs)('%s passes while its rules hold, and has a row', async id => {
  expect(await runById(id)).toMatchObject({ status: 'pass' });
  expect(ROWS.map(({ check }) => check)).toContain(id);
});

describe('each rule broken once', () => {
  test.each(ROWS)('$check: $fault', async ({ check, module, rule, wrong }) => {
    vi.spyOn(module as Record<string, unknown>, rule, 'get').mockReturnValue(wrong);
    const answer = await runById(check);
    expect(answer).toMatchObject({ status: 'fail' });
  });
});

test('every check is in the list, once', () => {
  const ids = ALL_CHECKS.map(({ id }) => id);
  expect(ids.filter(id => !CHECK_IDS.includes(id))).toEqual([]);
  expect(new Set(ids).size).toBe(ids.length);
});

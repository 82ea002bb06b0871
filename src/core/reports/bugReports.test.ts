// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest';
import type { ErrorReport } from '../../domain/health/reports';
import { autoBug, ctxString, sendBug } from './bugReports';
import { installBugTrail, noteEvent, resetTrail, trail } from './bugTrail';

vi.mock('../database/firebaseAdapter', () => ({ clockOffset: () => -61_400 }));
vi.mock('../session/secureSession', () => ({
  lastSecureResult: () => ({ ok: false, step: 'server', code: 'http-503' }),
  secureClaims: async () => null,
}));

beforeEach(resetTrail);

const collector = () => {
  const sent: ErrorReport[] = [];
  const send = async (report: ErrorReport) => {
    sent.push(report);
    return false;
  };
  return { sent, send };
};

test('a bug report carries note, device and trail', async () => {
  document.body.innerHTML = '<main>Lock   your pick</main>';
  location.hash = '#/predict';
  noteEvent('refused', 'PERMISSION_DENIED at app_data/…', 0);
  const { send, sent } = collector();
  expect(
    await sendBug({ reason: 'manual', note: 'It hangs\nsince noon', user: 'demo' }, { send }),
  ).toBe(false);
  expect(sent).toHaveLength(1);
  expect(sent[0]).toMatchObject({
    kind: 'bug',
    message: '[manual] It hangs',
    note: 'It hangs since noon',
    page: '#/predict',
    user: 'demo',
  });
  expect(sent[0]?.ctx).toMatch(
    /^route=#\/predict app=browser screen=\d+x\d+@1 online=true clockSkew=-61s secure=NONE last=FAILED server\/http-503 as=demo \| trail: 00:00:00 refused: PERMISSION_DENIED at app_data\/… \| screen text: Lock your pick$/,
  );
});

test('a page reports three bugs by itself, each once, even if the server refuses them', async () => {
  const { send, sent } = collector();
  const keys = ['a', 'a', 'b', 'c', 'd'];
  const outcomes = [];
  for (const key of keys) outcomes.push(await autoBug('refused-save', { key }, { send }));
  expect(outcomes).toEqual([true, false, true, true, false]);
  expect(sent).toHaveLength(3);
});

test('the trail keeps the last 25 lines and a report the last 8', () => {
  for (let number = 1; number <= 30; number += 1) noteEvent('tap', `  ${number}\n`, 0);
  expect(trail()).toHaveLength(25);
  expect(trail()[0]).toBe('00:00:00 tap:  6 ');
  const shown = ctxString({}).match(/tap:/g);
  expect(shown).toHaveLength(8);
});

test('the trail follows refusals, errors and the console', () => {
  const print = vi.spyOn(console, 'warn').mockImplementation(() => {});
  installBugTrail(window);
  installBugTrail(window);
  const detail = { code: 'PERMISSION_DENIED', path: 'app_data/banned' };
  window.dispatchEvent(new CustomEvent('trovalo:denied', { detail }));
  window.dispatchEvent(new ErrorEvent('error', { message: 'thrown' }));
  window.dispatchEvent(Object.assign(new Event('unhandledrejection'), { reason: new Error('no') }));
  console.warn('slow', new Error('socket'), 7);
  expect(trail().map(line => line.slice(9))).toEqual([
    'refused: PERMISSION_DENIED at app_data/banned',
    'error: thrown',
    'promise: no',
    'console.warn: slow socket ',
  ]);
  expect(print).toHaveBeenCalledTimes(1);
});

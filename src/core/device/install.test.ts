// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import { isNewBuild } from '../loading/newBuild';
import { installDecision, installState, runInstallPrompt } from './install';
import { captureInstallPrompt } from './installPrompt';

const IPHONE = 'Mozilla/5.0 (iPhone; CPU iPhone OS 18_0 like Mac OS X)';
const MAC = 'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7)';

test.each([
  ['installed', IPHONE, true, false, 5],
  ['prompt', 'Android', false, true, 5],
  ['ios', IPHONE, false, false, 5],
  ['ios', MAC, false, false, 5], // that is what an iPad calls itself
  ['none', MAC, false, false, 0],
] as const)('%s: %s', (state, agent, standalone, hasPrompt, touchPoints) => {
  expect(installState(agent, standalone, hasPrompt, touchPoints)).toBe(state);
});

test.each([
  ['install', 'prompt', true, 0, 0],
  ['ios', 'ios', true, 0, 2],
  [null, 'prompt', false, 0, 0], // a computer only has the button
  [null, 'prompt', true, 101, 1],
  ['install', 'prompt', true, 100, 1],
  [null, 'prompt', true, 0, 3],
  [null, 'installed', true, 0, 0],
] as const)('offers %s for %s', (decision, state, phone, until, snoozes) => {
  expect(installDecision(state, phone, until, snoozes, 100)).toBe(decision);
});

test('the browser allows its prompt once', async () => {
  captureInstallPrompt(window);
  window.dispatchEvent(
    Object.assign(new Event('beforeinstallprompt'), {
      prompt: async () => {},
      userChoice: Promise.resolve({ outcome: 'accepted' }),
    }),
  );
  expect([await runInstallPrompt(), await runInstallPrompt()]).toEqual(['accepted', 'none']);
});

test.each([
  ['2', '1', true],
  ['1', '1', false],
  ['', '1', false],
  [null, '1', false],
  ['2', 'dev', false],
])('served %s, running %s: new is %s', (served, running, isNew) => {
  expect(isNewBuild(served, running)).toBe(isNew);
});

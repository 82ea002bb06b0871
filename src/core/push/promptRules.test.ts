// @vitest-environment happy-dom
import { beforeEach, expect, test } from 'vitest';
import { ALERT_CHANNELS, channelForTag } from './alertChannels';
import { batteryPromptDue, promptDecision, promptSnooze, snoozePrompt } from './promptRules';

beforeEach(() => localStorage.clear());

const ASK = { snoozedUntil: 0, snoozes: 0, now: 5000, optedOut: false, granted: false };

test.each([
  [{ state: 'off' }, 'ask'],
  [{ state: 'blocked' }, 'blocked'],
  [{ state: 'on' }, null],
  [{ state: 'checking' }, null],
  [{ state: 'off', granted: true }, null],
  [{ state: 'off', optedOut: true }, null],
  [{ state: 'off', snoozedUntil: 5001 }, null],
  [{ state: 'off', snoozedUntil: 5000 }, 'ask'],
  [{ state: 'off', snoozes: 3 }, null],
] as const)('alerts, %o: %s', (change, decision) => {
  expect(promptDecision({ ...ASK, ...change })).toBe(decision);
});

test.each([
  [{}, true],
  [{ ignoring: true }, false],
  [{ granted: false }, false],
  [{ ok: false }, false],
  [{ optedOut: true }, false],
  [{ snoozedUntil: 9000 }, false],
  [{ snoozes: 3 }, false],
])('battery saving, %o: %s', (change, due) => {
  const base = { ...ASK, granted: true, ok: true, ignoring: false };
  expect(batteryPromptDue({ ...base, ...change })).toBe(due);
});

test('putting it off lasts three days and is counted', () => {
  snoozePrompt(1000);
  expect(snoozePrompt(2000)).toEqual({ until: 259_202_000, count: 2 });
  expect(promptSnooze()).toEqual({ until: 259_202_000, count: 2 });
});

test.each([
  ['ev:7:goal:1-0:IN_PLAY', 'trovalo_goals'],
  ['ev:card:7:red', 'trovalo_goals'],
  ['rem:7', 'trovalo_reminders'],
  ['qp:7', 'trovalo_predict'],
  ['miss:7', 'trovalo_predict'],
  ['msg:abc', 'trovalo_messages'],
  ['dl:x', 'trovalo_messages'],
  ['pwreset', 'trovalo_messages'],
  ['test', 'trovalo_messages'],
])('%s goes to %s', (tag, channel) => {
  expect(channelForTag(tag)).toBe(channel);
  expect(ALERT_CHANNELS.map(({ id }) => id)).toContain(channel);
});

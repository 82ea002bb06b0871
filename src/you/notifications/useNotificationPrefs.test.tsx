// @vitest-environment happy-dom
import { render } from 'preact';
import { beforeEach, expect, test } from 'vitest';
import { NO_ANSWER } from '../../core/line/noAnswer';
import { useNotificationPrefs } from './useNotificationPrefs';

interface Write {
  fields: unknown;
  succeed(): void;
  fail(error: Error): void;
}

let hook: ReturnType<typeof useNotificationPrefs>;
let writes: Write[];
const repo = {
  patchUser: (_: string, fields: unknown) =>
    new Promise<void>((succeed, fail) => writes.push({ fields, succeed, fail })),
};
const Screen = () => {
  hook = useNotificationPrefs({ level: 'none', missed: false }, 'Anna', repo);
  return null;
};

beforeEach(async () => {
  writes = [];
  render(<Screen />, document.createElement('div'));
});

test('a refused change is undone, but not a later one', async () => {
  void hook.save({ level: 'fewer', missed: true });
  void hook.save({ level: 'important' });
  await expect.poll(() => hook.prefs).toEqual({ level: 'important', missed: true });
  writes[0]!.fail(new Error('no right to do that'));
  await expect.poll(() => hook.prefs).toEqual({ level: 'important', missed: false });
  expect(hook.failures).toEqual({ missed: 'Could not save (no right to do that). Try again.' });
});

test('a change that gets lost is reported at its control', async () => {
  void hook.save({ missed: true });
  await expect.poll(() => hook.prefs.missed).toBe(true);
  writes[0]!.fail(new Error(NO_ANSWER));
  await expect
    .poll(() => hook.failures)
    .toEqual({ missed: 'Could not save (no connection). Try again.' });
  expect(hook.prefs.missed).toBe(false);
});

// @vitest-environment happy-dom
import { render } from 'preact';
import { expect, test } from 'vitest';
import { followLine } from '../../core/line/line';
import { useNotificationPrefs } from './useNotificationPrefs';

test('a refused change takes back itself, not a later one', async () => {
  let hook!: ReturnType<typeof useNotificationPrefs>;
  const answers: { refuse(error: Error): void }[] = [];
  const repo = {
    patchUser: () => new Promise<void>((_, refuse) => answers.push({ refuse })),
  };
  const Screen = () => {
    hook = useNotificationPrefs({ level: 'none', missed: false }, 'Anna', repo);
    return null;
  };
  render(<Screen />, document.createElement('div'));

  void hook.save({ level: 'fewer', missed: true });
  void hook.save({ level: 'important' });
  await expect.poll(() => hook.prefs).toEqual({ level: 'important', missed: true });
  answers[0]!.refuse(new Error('no right to do that'));
  await expect.poll(() => hook.prefs).toEqual({ level: 'important', missed: false });
  expect(hook.notice?.text).toBe('Could not save (no right to do that). Try again.');

  // What waited for the line arrives with it.
  followLine(tell => {
    tell(false);
    tell(true);
  });
  await expect.poll(() => hook.notice).toBeNull();
});

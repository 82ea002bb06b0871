// @vitest-environment happy-dom
import { render } from 'preact';
import { expect, test } from 'vitest';
import { QuietHoursCard } from './QuietHoursCard';

test('quiet hours that could not be saved are not shown as on', async () => {
  let refuse = (_: Error): void => {};
  const repo = {
    fetchUser: async () => ({}),
    patchUser: () => new Promise<void>((_, fail) => (refuse = fail)),
  };
  render(<QuietHoursCard name="Anna" services={{ repo }} />, document.body);
  const toggle = () => document.querySelector<HTMLInputElement>('input[type=checkbox]')!;
  await expect.poll(() => toggle().disabled).toBe(false);
  toggle().click();
  await expect.poll(() => document.querySelectorAll('select').length).toBe(2);
  refuse(new Error('no answer'));
  await expect.poll(() => document.body.textContent).toContain('Could not save.');
  expect(document.querySelectorAll('select')).toHaveLength(0);
  expect(toggle().checked).toBe(false);
});

// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { expect, test, vi } from 'vitest';
import { MessageBox } from './MessageBox';

test('a message on its way isn’t sent twice by people who look elsewhere and come back', async () => {
  let arrive = (_: boolean): void => {};
  const onSend = vi.fn(() => new Promise<boolean>(resolve => (arrive = resolve)));
  const enter = (): HTMLInputElement => {
    act(() =>
      render(<MessageBox draftKey="Anna/1" isHidden={false} onSend={onSend} />, document.body),
    );
    return document.querySelector('input')!;
  };
  const send = () => act(() => document.querySelector('button')!.click());

  const box = enter();
  box.value = 'What a goal';
  act(() => void box.dispatchEvent(new Event('input')));
  send();
  act(() => render(null, document.body));
  expect(enter().value).toBe('What a goal');
  send();
  expect(onSend).toHaveBeenCalledTimes(1);
  arrive(true);
  await expect.poll(() => document.querySelector('input')!.value).toBe('');
});

test('a message that arrived while the page was reloaded doesn’t wait in the box', () => {
  sessionStorage.setItem('trovalo:unsent:message of Anna/2', '"What a save"');
  const show = (latest?: string) =>
    act(() =>
      render(
        <MessageBox draftKey="Anna/2" isHidden={false} latest={latest} onSend={vi.fn()} />,
        document.body,
      ),
    );
  const text = () => document.querySelector('input')!.value;
  act(() => render(null, document.body));
  show('Here we go');
  expect(text()).toBe('What a save');
  show('What a save');
  expect(text()).toBe('');

  // Typed once more, it is meant, also for somebody who looks elsewhere first.
  const box = document.querySelector('input')!;
  box.value = 'What a save';
  act(() => void box.dispatchEvent(new Event('input')));
  act(() => render(null, document.body));
  show('What a save');
  expect(text()).toBe('What a save');
});

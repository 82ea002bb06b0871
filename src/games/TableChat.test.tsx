// @vitest-environment happy-dom
import { render } from 'preact';
import { afterEach, expect, test, vi } from 'vitest';
import type { GameHost } from './gameHost';
import { TableChat } from './TableChat';

afterEach(() => render(null, document.body));

/** A table chat with these messages; `send` takes what is written now. */
const open = async (texts: string[], send = vi.fn(async () => 'key')) => {
  const chat = {
    limits: { maxLen: 200, cooldownMs: 3000 },
    send,
    subscribe: (_table: string, onMessages: (stored: object) => void) => {
      const rep = { a: true, b: true, c: true };
      const messages = texts.map((text, ts) => ({
        user: 'Omar',
        text,
        ts,
        ...(text === 'rude' ? { rep } : {}),
      }));
      onMessages({ ...messages });
      return () => {};
    },
    subscribeMute: () => () => {},
  };
  const host = { chat, user: { name: 'Farah', isAdmin: false } } as unknown as GameHost;
  render(<TableChat host={host} tableId="t1" />, document.body);
  await vi.waitFor(() => expect(document.querySelector('li')).not.toBeNull());
  return send;
};

const write = async (text: string) => {
  const field = document.querySelector('input')!;
  field.value = text;
  field.dispatchEvent(new Event('input', { bubbles: true }));
  await vi.waitFor(() =>
    expect(document.querySelector('[type=submit]')).toHaveProperty('disabled', false),
  );
  document.querySelector('form')!.dispatchEvent(new Event('submit', { cancelable: true }));
};
const alertNow = () => document.querySelector('[role=alert]')?.textContent;

test('a reported message is gone; one written too soon stays in the text field', async () => {
  const send = await open(['hello', 'rude']);
  expect([...document.querySelectorAll('li p')].map(line => line.textContent)).toEqual(['hello']);
  await write('first');
  await vi.waitFor(() => expect(document.querySelector('input')!.value).toBe(''));
  await write('second');
  await vi.waitFor(() => expect(alertNow()).toBe('Slow down a little 🙂'));
  expect([document.querySelector('input')!.value, send.mock.calls]).toEqual([
    'second',
    [['t1', 'first']],
  ]);
});

test.each([
  ['Links are not allowed in the match room', 'Links are not allowed in the match room'],
  ['PERMISSION_DENIED', 'Could not send. You may be muted, or the chat is closed.'],
])('a refusal with "%s" says: %s', async (message, told) => {
  await open(
    ['hello'],
    vi.fn(async () => Promise.reject(new Error(message))),
  );
  await write('www.example.org');
  await vi.waitFor(() => expect(alertNow()).toBe(told));
});

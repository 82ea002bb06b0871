// @vitest-environment happy-dom
import { render } from 'preact';
import { expect, test } from 'vitest';
import type { EmailPrefs, MailReply, MailRequest } from './callMailApi';
import { useEmailTopics } from './useEmailTopics';

const NONE: EmailPrefs = { results: false, weekly: false, news: false };

test('a refused topic takes back itself, and is not sent along with the next one', async () => {
  let hook!: ReturnType<typeof useEmailTopics>;
  const calls: { request: MailRequest; answer(reply: MailReply): void }[] = [];
  const call = (request: MailRequest) =>
    new Promise<MailReply>(answer => calls.push({ request, answer }));
  const said: (string | undefined)[] = [];
  const Screen = () => {
    hook = useEmailTopics(NONE, text => said.push(text), call);
    return null;
  };
  render(<Screen />, document.createElement('div'));

  hook.toggle('results');
  await expect.poll(() => hook.prefs.results).toBe(true);
  hook.toggle('news');
  await expect.poll(() => hook.prefs).toEqual({ results: true, weekly: false, news: true });
  calls[0]!.answer({ ok: false, error: 'Not now.' });
  await expect.poll(() => calls.length).toBe(2);
  expect(calls[1]!.request).toEqual({ action: 'prefs-set', prefs: { ...NONE, news: true } });
  calls[1]!.answer({ ok: true });
  await expect.poll(() => said).toEqual(['Not now.', 'Saved.']);
  expect(hook.prefs).toEqual({ ...NONE, news: true });
});

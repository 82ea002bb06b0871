// @vitest-environment happy-dom
import { render } from 'preact';
import { expect, test, vi } from 'vitest';
import type { EmailPrefs, MailReply, MailRequest } from './callMailApi';
import { useEmailTopics } from './useEmailTopics';

let reconnect: () => void;
vi.mock('../../core/line/line', () => ({
  onReconnect: (listener: () => void) => {
    reconnect = listener;
    return () => {};
  },
}));

const NONE: EmailPrefs = { results: false, weekly: false, news: false };

/** A server with these topics; `answer` can lose or refuse a request. */
const setUp = (answer: (request: MailRequest) => MailReply | undefined) => {
  const server = { prefs: NONE };
  const said: (string | undefined)[] = [];
  const call = async (request: MailRequest): Promise<MailReply> => {
    const failure = answer(request);
    if (failure && !failure.isLost) return failure;
    if (request.action === 'prefs-set') server.prefs = request.prefs;
    return failure ?? { ok: true, prefs: server.prefs };
  };
  const page = {} as { hook: ReturnType<typeof useEmailTopics> };
  const Screen = () => {
    page.hook = useEmailTopics(NONE, text => said.push(text), call);
    return null;
  };
  render(<Screen />, document.createElement('div'));
  return { server, said, page };
};

test('a refused topic is undone, and what another device has chosen is kept', async () => {
  let refusals = 1;
  const { server, said, page } = setUp(({ action }) =>
    action === 'prefs-set' && refusals-- > 0 ? { ok: false, error: 'Not now.' } : undefined,
  );
  server.prefs = { ...NONE, weekly: true };
  page.hook.toggle('results');
  await expect.poll(() => page.hook.prefs.results).toBe(true);
  page.hook.toggle('news');
  await expect.poll(() => said).toEqual(['Not now.', 'Saved.']);
  expect(server.prefs).toEqual({ results: false, weekly: true, news: true });
  await expect.poll(() => page.hook.prefs).toEqual(server.prefs);
});

test.each([
  ['people were told is lost is not stored', '', false],
  ['nobody could be told about is stored', '#/home', true],
])('what %s, though only the answer was lost', async (_, route, isStored) => {
  let isDown = false;
  const { server, said, page } = setUp(({ action }) => {
    if (action === 'prefs-set' && !server.prefs.news) {
      isDown = true;
      location.hash = route;
    }
    return isDown ? { ok: false, error: 'Could not reach the server.', isLost: true } : undefined;
  });
  location.hash = '';
  page.hook.toggle('news');
  await expect.poll(() => said).toEqual(['Could not reach the server.']);
  isDown = false;
  reconnect();
  await expect.poll(() => server.prefs.news).toBe(isStored);
  await new Promise(done => setTimeout(done, 20));
  expect(server.prefs.news).toBe(isStored);
});

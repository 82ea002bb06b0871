import { beforeEach, expect, test, vi } from 'vitest';
import { autoBug } from '../../../core/reports/bugReports';
import { whyFull } from '../../../domain/base/fullDisk';
import { classifyChatSendError } from './classifyChatSendError';
import { sendChatMessage } from './sendChatMessage';

vi.mock('../../../core/reports/bugReports', () => ({ autoBug: vi.fn(async () => true) }));
vi.mock('./secureSignInName', () => ({ secureSignInName: async () => 'Nour' }));

const DENIED = { code: 'PERMISSION_DENIED' };

test.each([
  ['network', { message: 'The database did not answer. Check your connection and try again.' }],
  ['network', { message: 'boom', online: false }],
  ['signin', { ...DENIED, secureName: null, online: false }],
  ['wrongname', { ...DENIED, secureName: 'Nour', sessionName: 'Omar' }],
  ['refused', { ...DENIED, secureName: 'Nour', sessionName: 'Nour' }],
  ['refused', { message: 'permission denied', sessionName: 'Nour' }],
  ['other', { message: 'Invalid match' }],
  // It speaks of people on one network, which is something else.
  ['other', whyFull('DAY_FULL')!],
])('%s: %o', (kind, failure) => {
  expect(classifyChatSendError(failure).kind).toBe(kind);
});

const send = vi.fn(async () => 'key');
const say = (control = {}, secondsAgo = 60) =>
  sendChatMessage(
    { send },
    { user: 'Nour', matchId: 7, text: 'Hi', control, lastSent: Date.now() - secondsAgo * 1000 },
  );
beforeEach(() => vi.clearAllMocks());

test('a second message waits for as long as the room asks', async () => {
  expect(await say({}, 2)).toBe('Slow down a little 🙂');
  expect(await say({ slow: 30 }, 20)).toBe('Slow mode is on: one message every 30 seconds.');
  expect(send).not.toHaveBeenCalled();
  expect([await say({}, 4), await say({ slow: 30 }, 31)]).toEqual([null, null]);
});

test('a refused text says why; any other failure is also reported', async () => {
  send.mockRejectedValueOnce(new Error('Links are not allowed in the match room'));
  expect(await say()).toBe('Links are not allowed in the match room');
  expect(autoBug).not.toHaveBeenCalled();
  send.mockRejectedValueOnce(DENIED);
  expect(await say()).toMatch(/^The room refused/);
  expect(autoBug).toHaveBeenCalledWith('chat-not-saved-refused', {
    user: 'Nour',
    key: '7',
    note: 'PERMISSION_DENIED  secureName=Nour',
  });
});

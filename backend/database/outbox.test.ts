import { expect, test, vi } from 'vitest';
import { createOutbox } from './outbox';
import type { Message } from './parcels';

test('what follows a long message waits until that is packed, and counts until then', async () => {
  const sent: Message[] = [];
  const packed = vi.fn();
  const outbox = createOutbox(message => sent.push(message), packed);
  const long: Message = ['', { text: Buffer.alloc(1_000_000) }, ''];
  for (const message of [long, 'next']) outbox.send(message);
  expect([sent, outbox.waiting()]).toEqual([[], 1_000_004]);
  await vi.waitFor(() => expect(packed).toHaveBeenCalled());
  expect([sent, outbox.waiting()]).toEqual([[long, 'next'], 0]);
});

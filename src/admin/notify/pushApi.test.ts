/*
 * Checks the sentences that sentText makes from a server reply, for samples, for nobody reached,
 * and for full or partial delivery.
 */
import { expect, test } from 'vitest';
import { sentText } from './pushApi';

/**
 * With no people and no match, the audience alone decides the sentence.
 */
const NOBODY = { people: 0, sent: 0, failed: 0, removed: 0 };

// A string needs to occur only somewhere in the sentence. The last case is a pattern anchored at
// the start, which proves that no check mark precedes "Sent" when nothing arrived.
test.each([
  [{ match: 'Arsenal v Chelsea', sent: 2 }, 'me', '✓ Sample for Arsenal v Chelsea sent to 2'],
  [{ match: 'Arsenal v Chelsea', sent: 0 }, 'me', 'reached none of your devices'],
  [NOBODY, 'user', '"Yara" has no working phone'],
  [NOBODY, 'me', 'You have no phone with notifications on right now'],
  [NOBODY, 'all', 'Nobody has notifications on. Nothing was sent.'],
  [{ people: 1, sent: 1, failed: 0 }, 'user', '✓ Sent to 1 device(s) of 1 person.'],
  [
    { people: 3, sent: 4, failed: 2, removed: 1 },
    'all',
    '✓ Sent to 4 device(s) of 3 people · 2 failed (1 dead ones removed).',
  ],
  [{ people: 1, sent: 0, failed: 1, removed: 1 }, 'user', /^Sent to 0 device.* 1 failed/],
] as const)('%o to "%s" reads "%s"', (reply, audience, text) => {
  expect(sentText(reply, { audience, name: 'Yara' })).toMatch(text);
});

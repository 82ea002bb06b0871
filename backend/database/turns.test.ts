import { setImmediate } from 'node:timers/promises';
import { expect, test, vi } from 'vitest';
import { createLedger } from './ledger';
import { createTurns } from './turns';

test('whoever comes with many lines gets no more time than with one, also beside a neighbour', async () => {
  const served: string[] = [];
  const turns = createTurns();
  const ledger = createLedger(() => 0);
  const wake = (name: string, payer = ledger.join(name), pieces = 1): void =>
    turns.wake({
      payer: () => payer,
      step: () => {
        // Longer than a round, so that each is followed by a new look at who comes first.
        for (const start = performance.now(); performance.now() < start + 6; );
        served.push(name);
        pieces -= 1;
        return pieces > 0;
      },
    });
  for (let line = 0; line < 3; line++) wake('crowd', ledger.join('crowd'), 3);
  wake('somebody else');
  wake('neighbour', ledger.join('crowd'));
  await vi.waitFor(() => expect(served).toHaveLength(11));
  expect(served[1]).toBe('somebody else');
  expect(served.indexOf('neighbour')).toBeLessThan(5);
});

test('while people come in, the next round waits, but not for long', async () => {
  let steps = 0;
  const turns = createTurns();
  const payer = createLedger(() => 0).join('somebody');
  turns.wake({ payer: () => payer, step: () => ++steps < 3 });
  turns.knock();
  await setImmediate();
  expect(steps).toBe(0);
  await setImmediate();
  expect(steps).toBe(1);
  while (steps < 3) {
    turns.knock();
    await setImmediate();
  }
});

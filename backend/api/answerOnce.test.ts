import { expect, test } from 'vitest';
import { createAnswerOnce } from './answerOnce';

test('an answer that got lost is still there, however much a stranger has asked since', async () => {
  const answerOnce = createAnswerOnce();
  const ask = async (key: string, whose: string, text: string): Promise<string> =>
    (await answerOnce(key, whose, async () => new Response(text))).text();
  await ask('lock', 'person Anna', 'locked');
  for (let count = 0; count < 6000; count++) await ask(`${count}`, '203.0.113.1', '');
  // By now, her phone has another address.
  expect(await ask('lock', '198.51.100.7', 'never came')).toBe('locked');
});

import { expect, test } from 'vitest';
import { explainSecureResult } from './explainSecureResult';

test.each([
  ['http-429: wrong user name or http-404', 'Too many wrong attempts'],
  ['http-401: Wrong username or password.', 'the user name or password is wrong'],
  ['unreachable', 'could not be reached'],
  ['http-500-no-answer', 'did not answer (http-500-no-answer)'],
])('a server that answers %s', (code, sentence) => {
  expect(explainSecureResult({ ok: false, step: 'server', code })).toContain(sentence);
});

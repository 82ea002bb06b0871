/*
 * Checks when a team's own short name is used and what is cut from the full one.
 */
import { expect, test } from 'vitest';
import { shortName } from './shortName';

// "Borussia VfL 1900 Mön" has 21 characters, one over the limit.
test.each([
  ['Arsenal FC', undefined, 'Arsenal'],
  ['1. FC Köln', undefined, 'Köln'],
  ['AS Roma', ' Roma ', 'Roma'],
  ['Ascoli Calcio', undefined, 'Ascoli Calcio'], // "AS" is no word here
  ['Borussia Mönchengladbach FC', 'Borussia VfL 1900 Mön', 'Borussia Mönchengladbach'],
  ['FC', undefined, 'FC'],
  ['', undefined, '?'],
])('%s, %s: %s', (name, short, shown) => {
  expect(shortName(name, short)).toBe(shown);
});

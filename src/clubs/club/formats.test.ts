import { expect, test } from 'vitest';
import { newsAge, siteHost } from './formats';

const MINUTE = 60_000;

test.each([
  [0, '0 min ago'],
  [-5, '0 min ago'], // this device's clock is behind
  [59, '59 min ago'],
  [60, '1 h ago'],
  [1439, '24 h ago'],
  [1440, '1 d ago'],
])('news of %i minutes ago', (minutes, text) => {
  const now = Date.UTC(2027, 1, 6);
  expect(newsAge(now - minutes * MINUTE, now)).toBe(text);
});

test.each([
  ['HTTPS://www.arsenal.com/news', 'arsenal.com'],
  ['http://shop.arsenal.com', 'shop.arsenal.com'],
  ['www.arsenal.com', ''],
  ['javascript:alert(1)', ''],
  [undefined, ''],
])('%s leads to %s', (link, host) => {
  expect(siteHost(link)).toBe(host);
});

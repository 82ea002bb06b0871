import { expect, test } from 'vitest';
import { deviceLabel } from './deviceLabel';

const CHROME = 'AppleWebKit/537.36 (KHTML, like Gecko) Chrome/126.0 Safari/537.36';

test.each([
  [`Mozilla/5.0 (Windows NT 10.0) ${CHROME} Edg/126.0`, 'Edge · Windows'],
  [`Mozilla/5.0 (Linux; Android 14) SamsungBrowser/25.0 ${CHROME}`, 'Samsung · Android'],
  ['Mozilla/5.0 (iPhone; like Mac OS X) CriOS/126.0 Mobile Safari/604.1', 'Chrome · iOS'],
  ['Mozilla/5.0 (X11; rv:127.0) Gecko/20100101 Firefox/127.0', 'Firefox · Linux'],
  ['', 'Other · Other'],
])('%s is %s', (userAgent, label) => {
  expect(deviceLabel(userAgent)).toBe(label);
});

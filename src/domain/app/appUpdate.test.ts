import { expect, test } from 'vitest';
import { BUILD_EPOCH, buildMinutes, isPublicDownloadLink, parseAppUpdate } from './appUpdate';

const url = 'https://get.example/app.apk';

test('a newer build is offered, its texts cut to what the banner holds', () => {
  expect(parseAppUpdate('400', { code: 500, url, notes: 'n'.repeat(300) })).toEqual({
    code: 500,
    name: 'build 500',
    url,
    notes: 'n'.repeat(200),
  });
});

test.each([
  ['the same build', '500', { code: 500, url }],
  ['an insecure address', '400', { code: 500, url: 'http://get.example/app.apk' }],
  ['an address with a space', '400', { code: 500, url: 'https://get.example/my app.apk' }],
  ['no code', '400', { url }],
  ['no installed build', null, { code: 500, url }],
  ['no announcement', '400', null],
])('nothing is offered for %s', (_, installed, announced) => {
  expect(parseAppUpdate(installed, announced)).toBeNull();
});

test('build numbers are minutes, and at least 1', () => {
  const start = BUILD_EPOCH * 1000;
  expect([start - 5, start + 90_000, start + 600_000].map(buildMinutes)).toEqual([1, 1, 10]);
});

test.each([
  [true, url],
  [false, 'http://get.example/app.apk'],
  [false, 'https://login.example/app.apk'],
  [false, 'https://files.login.example/app.apk'],
  [true, 'https://notlogin.example/app.apk'],
  [false, 'app.apk'],
])('open to everybody: %j, %s', (open, link) => {
  expect(isPublicDownloadLink(link, ['login.example'])).toBe(open);
});

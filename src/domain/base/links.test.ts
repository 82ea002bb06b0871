import { afterEach, describe, expect, test } from 'vitest';
import { allowPictureOrigin, cssImageUrl, isSecureLink, localUrl } from './links';

const TOKEN = '0123456789abcdef'.repeat(4);

describe('what a tapped notification opens', () => {
  test.each([
    [' /#/clubs/57 ', '/#/clubs/57'],
    ['/?reset=x', '/?reset=x'],
    [`https://app.test/?reset=${TOKEN}`, `/?reset=${TOKEN}`],
    ['https://app.test/#/clubs/57', '/'],
    ['javascript:alert(1)', '/'],
    [undefined, '/'],
    // All of these lead to another site.
    ['//other.test/x', '/'],
    ['/\\other.test', '/'],
    ['/\t/other.test', '/'],
  ])('%j opens %s', (address, path) => {
    expect(localUrl(address)).toBe(path);
  });
});

describe('secure links', () => {
  afterEach(() => allowPictureOrigin(''));

  test('https, and the own backend where it is set', () => {
    const own = 'http://localhost:8080/pictures/57.svg';
    expect([isSecureLink('HTTPS://a.test'), isSecureLink(own)]).toEqual([true, false]);
    allowPictureOrigin('http://localhost:8080');
    expect(isSecureLink(own)).toBe(true);
    expect(isSecureLink('http://localhost:8080.other.test/57.svg')).toBe(false);
    const fromPhone = 'http://192.168.1.7:8080/pictures/57.svg';
    expect(isSecureLink(fromPhone)).toBe(false);
    allowPictureOrigin('http://localhost:8080', true);
    expect([fromPhone, 'http://192.168.1.7:80/57.svg'].map(isSecureLink)).toEqual([true, false]);
  });
});

test.each([
  ['https://a.test/a (1)".png', 'url("https://a.test/a%20%281%29%22.png")'],
  ['data:image/webp;base64,AAAA', 'url("data:image/webp;base64,AAAA")'],
  ['data:image/jpeg;base64,AAAA', 'none'],
  ['http://a.test/a.png', 'none'],
  [null, 'none'],
])('%j as a style: %s', (value, style) => {
  expect(cssImageUrl(value)).toBe(style);
});

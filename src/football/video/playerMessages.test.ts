import { afterEach, expect, test } from 'vitest';
import { pointVideoSite, videoSite } from '../../providers/videoSite';
import { isPlayerOrigin, parsePlayerErrorCode } from './playerMessages';

const SITE = { ...videoSite };
afterEach(() => pointVideoSite(SITE));

test.each([
  ['{"event":"onError","info":150}', 150],
  [{ event: 'onError', info: '100' }, 100],
  [{ event: 'infoDelivery', info: { error: 101 } }, 101],
  [{ event: 'infoDelivery', info: { currentTime: 3 } }, null],
  [{ event: 'onReady' }, null],
  ['{', null],
  [null, null],
])('the player says %j: error %s', (data, code) => {
  expect(parsePlayerErrorCode(data)).toBe(code);
});

test.each([
  ['https://www.youtube-nocookie.com', true],
  ['https://youtube.com', true],
  ['https://notyoutube.com', false],
  ['https://youtube.com.example', false],
  ['http://www.youtube.com', false],
  ['http://localhost:8080', false],
])('%s speaks for the video site: %s', (origin, isSite) => {
  expect(isPlayerOrigin(origin)).toBe(isSite);
});

test('what stands in for the video site speaks for it', () => {
  pointVideoSite({ embeds: 'http://localhost:8080' });
  expect(isPlayerOrigin('http://localhost:8080')).toBe(true);
});

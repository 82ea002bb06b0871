import { expect, test } from 'vitest';
import {
  APP_HOSTS,
  messageRoute,
  normalizeBaseUrl,
  notifHashRoute,
  PUBLIC_BASE_URL,
  routeFromLink,
} from './notificationRoutes';

const [host, pausedHost] = APP_HOSTS;

test.each<[string | null, string]>([
  ['#/room/2021/345', `https://${host}/#/room/2021/345`],
  ['#/predict', `https://${pausedHost}/#/predict`],
  ['#/admin-users?manage=Ali', `https://${host}/#/admin-users?manage=Ali`],
  [null, 'https://other.example/#/predict'],
  [null, `http://${host}/#/predict`],
  [null, `https://me@${host}/#/predict`],
  [null, `https://${host}/#/room//345`],
  [null, `https://${host}/#/../room`],
  [null, `https://${host}/#/a b`],
  [null, `https://${host}/#/<b>`],
  [null, `https://${host}/#/${'a'.repeat(199)}`],
  [null, `https://${host}/${'a'.repeat(500)}#/predict`],
  [null, `https://${host}/`],
  [null, 'predict'],
])('opens %j for %s', (route, link) => {
  expect(routeFromLink(link)).toBe(route);
});

test.each([
  ['', '#/notifications'],
  [undefined, '#/notifications'],
  ['/', '#/notifications'],
  ['/#/predict?m=77', '#/predict?m=77'],
  ['#/predict', '#/predict'],
  [`https://${host}/#/predict`, null],
  [`#/${'a'.repeat(200)}`, null],
  [`/?reset=${'a'.repeat(64)}`, null],
])('a tapped notification with %j opens %j', (address, route) => {
  expect(notifHashRoute(address)).toBe(route);
});

test.each([
  ['/#/predict?m=77', '#/predict?m=77'],
  ['/#/notifications', null],
  ['/', null],
  [undefined, null],
])('a message with %j leads to %j', (url, route) => {
  expect(messageRoute({ url })).toBe(route);
});

test.each([
  ['https://My-Trovalo.example//', 'https://my-trovalo.example'],
  [`https://${pausedHost}/`, PUBLIC_BASE_URL],
  ['http://my-trovalo.example', PUBLIC_BASE_URL],
  ['https://my-trovalo.example/path', PUBLIC_BASE_URL],
  [undefined, PUBLIC_BASE_URL],
])('messages sent from %j link to %s', (base, expected) => {
  expect(normalizeBaseUrl(base)).toBe(expected);
});

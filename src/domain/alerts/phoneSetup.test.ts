import { expect, test } from 'vitest';
import { detectPhoneBrand, setupChecklist } from './phoneSetup';

test.each([
  ['SM-S918B', 'samsung'],
  ['2201123G Xiaomi', 'xiaomi'],
  ['Mi 11', 'xiaomi'],
  ['HONOR 90', 'huawei'],
  ['CPH2411', 'oppo'],
  ['LE2113', 'oppo'],
  ['V2031A', 'vivo'],
  ['Pixel 8', null],
])('%s is made by %s', (model, brand) => {
  const userAgent = `Mozilla/5.0 (Linux; Android 14; ${model}) AppleWebKit/537.36 Chrome/120 Mobile Safari/537.36`;
  expect(detectPhoneBrand(userAgent)).toBe(brand);
});

test.each([
  [{ notifications: 'on' }, 'notifications ok, amount info', 0],
  [{}, 'notifications info, amount info', 0],
  [{ notifications: 'unsupported' }, 'notifications todo, amount info', 1],
  [
    { notifications: 'blocked', native: true, battery: { ok: true, ignoring: false } },
    'notifications todo, battery todo, brand info, types info, amount info',
    2,
  ],
  [
    { notifications: 'on', native: true, brandDone: true },
    'notifications ok, brand ok, types info, amount info',
    0,
  ],
])('%o: %s', (setup, rows, todo) => {
  const list = setupChecklist(setup);
  expect(list.items.map(({ id, status }) => `${id} ${status}`).join(', ')).toBe(rows);
  expect(list.todo).toBe(todo);
});

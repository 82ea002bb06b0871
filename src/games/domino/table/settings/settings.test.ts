// @vitest-environment happy-dom
import { afterEach, expect, test, vi } from 'vitest';
import { brokenStorage, createTestStorage } from '../../../../core/device/testStorage';
import { createTexts } from '../texts/i18n';
import { createBotLang, createPace } from './choices';
import { createGraphics } from './graphics';
import { createAccess, createControls } from './records';
import { isTipDue, isTutorialSeen } from './seenOnce';

const root = document.documentElement;
afterEach(() => {
  // The tests share one document, so a level left on its root would change what the next test
  // reads.
  delete root.dataset.gfx;
  delete root.dataset.motion;
  vi.unstubAllGlobals();
});

test.each([
  ['{"order":"auto","magnify":"no"}', 'auto tap true true'],
  ['{"order":"size","play":"drag","magnify":false,"askopen":0}', 'size drag false true'],
  ['[1]', 'auto tap true true'],
  ['{"order":', 'auto tap true true'],
])('controls stored as %s read %s', (stored, read) => {
  // The text "no" and the number 0 are no booleans, so those fields fall back to true. A list or
  // JSON that breaks off gives the start value for each field.
  const ctrl = createControls(createTestStorage({ 'domino.ctrl': stored }));
  expect([ctrl.order, ctrl.play, ctrl.magnify, ctrl.askopen].join(' ')).toBe(read);
});

test('only allowed values are taken and stored', () => {
  const storage = createTestStorage({
    'domino.acc': '{"cb":1,"size":"xl"}',
    'domino.pace': 'warp',
  });
  const acc = createAccess(storage);
  const ctrl = createControls(storage);
  const pace = createPace(storage);
  // The stored cb is 1 and not true, so it falls back to false, while "xl" is allowed and gives
  // 1.5. "warp" is no pace, so the normal one holds.
  expect([acc.cb, acc.k(), pace.get(), pace.factor()]).toEqual([false, 1.5, 'normal', 1.4]);
  ctrl.set('order', 'random' as never);
  pace.set('light');
  // Both values were refused and a refusal writes nothing: no record of controls appears, and even
  // the unusable pace stays stored as it was.
  expect(storage.dump()).not.toHaveProperty('domino.ctrl');
  expect(storage.dump()['domino.pace']).toBe('warp');
  // Here 0 becomes false before the check. The whole record is written, so play is in it although
  // it was never set.
  ctrl.set('magnify', 0 as never);
  expect(JSON.parse(storage.dump()['domino.ctrl']!)).toMatchObject({ magnify: false, play: 'tap' });
});

test('bots speak the language of the game until they have one of their own', () => {
  const texts = createTexts(null);
  const botLang = createBotLang(texts, createTestStorage({ 'domino.botlang': 'fr' }));
  // "fr" is remembered, but the texts don't have it yet, so the code reads empty and the game's
  // language is used.
  expect([botLang.code, botLang.eff]).toEqual(['', 'en']);
  // The languages are looked up at each reading, so the stored choice takes effect without being
  // set again.
  texts.addLang('fr', {});
  expect([botLang.code, botLang.eff]).toEqual(['fr', 'fr']);
  botLang.set('de');
  expect([botLang.code, botLang.eff]).toEqual(['', 'en']);
});

test('graphics follow the app until they have a level of their own', () => {
  const storage = createTestStorage();
  const gfx = createGraphics(storage);
  expect(gfx.level).toBe('high');
  root.dataset.gfx = 'medium';
  expect([gfx.level, gfx.is('low'), gfx.is('high')]).toEqual(['medium', true, false]);
  // Motion turned off outranks the medium level that is still on the root.
  root.dataset.motion = 'off';
  expect(gfx.level).toBe('low');
  // A level of its own beats the root's motion setting, and "ultra", being neither a level nor
  // "auto", leaves it in place.
  gfx.set('high');
  gfx.set('ultra');
  expect([gfx.level, storage.dump()['domino.gfx']]).toEqual(['high', 'high']);
  gfx.set('auto');
  expect([gfx.own, storage.dump()]).toEqual(['', {}]);
});

test('a tip is shown once, and never where the device would forget it', () => {
  const storage = createTestStorage();
  // The first call already marks the tip as shown, so the order within the list matters.
  expect([isTipDue('tip_drag', storage), isTipDue('tip_drag', storage)]).toEqual([true, false]);
  // What can't be remembered counts as seen, so neither the tip nor the tutorial comes up.
  expect([isTipDue('tip_drag', brokenStorage), isTutorialSeen(brokenStorage)]).toEqual([
    false,
    true,
  ]);
});

import { expect, test } from 'vitest';
import {
  alertScope,
  cardLayout,
  goalSoundOn,
  lockFxOn,
  readSwitch,
  setAlertScope,
  setCardLayout,
  setGoalSound,
} from './deviceSwitches';
import { brokenStorage, createTestStorage } from './testStorage';

test.each([
  [undefined, true],
  ['on', true],
  ['off', false],
  ['OFF', true], // not the text that turns it off
  ['0', true],
])('a stored %s reads as %s', (stored, on) => {
  const storage = createTestStorage(stored === undefined ? {} : { zq_lock_fx: stored });
  expect(lockFxOn(storage)).toBe(on);
});

test('only the exact text beats a default of off', () => {
  expect(readSwitch('x', false, createTestStorage({ x: 'ON' }))).toBe(false);
  expect(readSwitch('x', false, createTestStorage({ x: 'on' }))).toBe(true);
});

test('each choice is kept under its own key', () => {
  const storage = createTestStorage();
  setGoalSound(false, storage);
  setAlertScope('all', storage);
  expect(setCardLayout('classic', storage)).toBe(true);
  expect(setCardLayout('grid', storage)).toBe(false);
  expect(storage.dump()).toEqual({
    zq_goal_sound: 'off',
    zq_alert_scope: 'all',
    zq_card_style: 'classic',
  });
  expect([goalSoundOn(storage), alertScope(storage), cardLayout(storage)]).toEqual([
    false,
    'all',
    'classic',
  ]);
  setAlertScope('ALL', storage);
  expect(alertScope(storage)).toBe('mine');
});

test('a blocked storage gives the defaults and raises nothing', () => {
  setGoalSound(false, brokenStorage);
  setAlertScope('all', brokenStorage);
  expect(setCardLayout('classic', brokenStorage)).toBe(true);
  expect([
    goalSoundOn(brokenStorage),
    alertScope(brokenStorage),
    cardLayout(brokenStorage),
  ]).toEqual([true, 'mine', 'poster']);
});

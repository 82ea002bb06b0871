import { expect, test } from 'vitest';
import { brokenStorage, createTestStorage } from '../core/device/testStorage';
import { loadResultsSeen, saveResultsSeen } from './recentResultsStore';

const NOTHING = { base: 0, ids: [] };

test('each person on a device has their own results; a broken record counts as none', () => {
  const storage = createTestStorage({ 'zq_results_seen:Karim': '{"base":' });
  saveResultsSeen('Nour', { base: 5, ids: ['1', '2'] }, storage);
  expect(loadResultsSeen('Nour', storage)).toEqual({ base: 5, ids: ['1', '2'] });
  expect(loadResultsSeen('Karim', storage)).toEqual(NOTHING);
  saveResultsSeen('Nour', NOTHING, brokenStorage);
  expect(loadResultsSeen('Nour', brokenStorage)).toEqual(NOTHING);
});

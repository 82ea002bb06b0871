import { expect, test } from 'vitest';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { createPhotoReportStore } from './photoReportStore';

const FIRST = 'https://pictures.example/1.png';
const SECOND = 'https://pictures.example/2.png';
const playerWith = (photo: string) => ({ id: 9001, name: 'Omar', photo });

const setUp = () => {
  const db = createMemoryAdapter();
  const stored = () => db.get('app_data/photoreports/9001');
  return { db, stored, reports: createPhotoReportStore(db) };
};

test('people who report at the same time all count', async () => {
  const { reports } = setUp();
  await Promise.all([
    reports.report('Nour', playerWith(FIRST), 'Arsenal'),
    reports.report('Sami', playerWith(FIRST), 'Arsenal', 'outdated'),
  ]);
  expect(await reports.listOpen()).toEqual([
    {
      playerId: '9001',
      name: 'Omar',
      club: 'Arsenal',
      photo: FIRST,
      count: 2,
      reason: 'outdated',
      ts: expect.any(Number),
    },
  ]);
});

test('a picture that was kept stays kept; reports of a new one start from zero', async () => {
  const { stored, reports } = setUp();
  await reports.report('Nour', playerWith(FIRST));
  await reports.resolve('Lina', { playerId: '9001', photo: FIRST }, 'keep');
  await expect(
    reports.resolve('Omar', { playerId: '9001', photo: FIRST }, 'remove'),
  ).rejects.toThrow('Somebody else has just decided about this one.');
  await reports.report('Sami', playerWith(FIRST));
  const [nour, sami] = [expect.any(Number), expect.any(Number)];
  expect(await stored()).toMatchObject({ status: 'kept', by: { Nour: nour, Sami: sami } });

  await reports.report('Sami', playerWith(SECOND));
  expect(await stored()).toMatchObject({ status: 'open', photo: SECOND, by: { Sami: sami } });
  expect(await stored()).not.toHaveProperty('by.Nour');
  // A decision about the old picture says nothing about the new one.
  await reports.resolve('Lina', { playerId: '9001', photo: FIRST }, 'remove');
  expect(await reports.fetchFlags()).toEqual({ 9001: FIRST });
  expect(await reports.listOpen()).toHaveLength(1);
});

test('refusals', async () => {
  const { db, reports } = setUp();
  await expect(reports.report('a.b', playerWith(FIRST))).rejects.toThrow('Invalid username');
  await expect(reports.report('Nour', { ...playerWith(FIRST), id: '' })).rejects.toThrow(
    'Invalid player id',
  );
  await expect(reports.report('Nour', playerWith('http://a.example'))).rejects.toThrow(
    'This player has no picture to report',
  );
  const report = { playerId: '9001', photo: FIRST };
  await expect(reports.resolve('Lina', report, 'burn' as 'keep')).rejects.toThrow('Unknown action');
  expect(db.writes).toEqual([]);
});

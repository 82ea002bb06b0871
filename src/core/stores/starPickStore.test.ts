import { expect, test } from 'vitest';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import type { BlobCache } from '../pictures/blobCache';
import { createStarPickStore } from './starPickStore';

const PICTURE = 'data:image/webp;base64,AAAA';
const LINK = 'https://pictures.example/star.png';

const createMapCache = (): BlobCache => {
  const entries = new Map<string, string>();
  return {
    get: async (key, version) => entries.get(`${key}@${version}`) ?? null,
    put: async (key, version, data) => void entries.set(`${key}@${version}`, data),
  };
};

const setUp = (tree: unknown = null) => {
  const db = createMemoryAdapter(tree);
  return { db, stars: createStarPickStore(db, createMapCache()) };
};

test('a record never points at a picture that doesn’t exist', async () => {
  const { db, stars } = setUp();
  await stars.setBlob('57', PICTURE, 'Sami', 'Lina');
  await stars.setUrl('57', LINK, 'Sami', 'Lina', 'squad');
  const places = db.writes.map(({ path }) => path).filter(path => !path.includes('starlog'));
  expect(places).toEqual([
    'app_data/starblobs/57',
    'app_data/starpicks/57',
    'app_data/starpicks/57',
    'app_data/starblobs/57',
  ]);
  expect(await stars.fetchPicks()).toEqual({
    57: { status: 'replaced', url: LINK, name: 'Sami', by: 'Lina', ts: expect.any(Number) },
  });
  expect(await stars.fetchBlobs(['57'])).toEqual({});
  expect((await stars.fetchLog('57')).map(({ action }) => action).sort()).toEqual([
    'squad',
    'upload',
  ]);
});

test('an unchanged picture is downloaded once, and never for a bad id', async () => {
  const { db, stars } = setUp();
  await stars.setBlob('57', PICTURE, 'Sami', 'Lina');
  const picks = await stars.fetchPicks();
  const reads = db.reads.length;
  expect(await stars.fetchBlobs(['57', 'a/b'], picks)).toEqual({ 57: PICTURE });
  expect(await stars.fetchBlobs(['57'], picks)).toEqual({ 57: PICTURE });
  expect(db.reads.slice(reads)).toEqual(['app_data/starblobs/57']);
});

test('a full log is cut back to its newest entries', async () => {
  const entries = Array.from({ length: 30 }, (_, n) => [
    `${1_700_000_000_000 + n}_aaaa`,
    { action: 'hide', name: '', by: 'Lina', ts: 1_700_000_000_000 + n },
  ]);
  const { db, stars } = setUp({ app_data: { starlog: { 57: Object.fromEntries(entries) } } });
  await stars.approve('57', 'Lina');
  const log = await stars.fetchLog('57', 99);
  expect(log).toHaveLength(20);
  expect(log[0]).toMatchObject({ action: 'approve', by: 'Lina' });
  expect(log.at(-1)?.ts).toBe(1_700_000_000_011);

  db.refuse(path => path.includes('starlog'));
  await stars.hide('57', 'Lina');
  expect(await stars.fetchPicks()).toMatchObject({ 57: { status: 'hidden' } });
});

test('refusals come before anything is written', async () => {
  const { db, stars } = setUp();
  const badLink = 'The picture link must start with https://';
  const badPicture = 'That picture is too big or not a PNG/WebP';
  await expect(stars.setUrl('57', 'http://a.example/b.png', '', 'L')).rejects.toThrow(badLink);
  await expect(stars.setBlob('57', 'data:text/html,x', '', 'L')).rejects.toThrow(badPicture);
  await expect(stars.clear('', 'L')).rejects.toThrow('Invalid club id');
  await expect(stars.setEditor(' ', true)).rejects.toThrow('No user name');
  expect(db.writes).toEqual([]);
});

test('nobody undoes a decision that they haven’t seen', async () => {
  const { db, stars } = setUp();
  await stars.fetchPicks();
  // Another page, with its own connection to the database.
  const other = createStarPickStore({ ...db }, createMapCache());
  await other.setBlob('57', PICTURE, 'Sami', 'Lina');
  const unseen = 'Somebody else has just decided about this one.';
  await expect(stars.setBlob('57', `${PICTURE}BBBB`, 'Adel', 'Omar')).rejects.toThrow(unseen);
  const { 57: pick } = await stars.fetchPicks();
  expect([pick?.by, await db.get('app_data/starblobs/57')]).toEqual(['Lina', PICTURE]);
  await stars.hide('57', 'Omar');
  await stars.clear('57', 'Omar');
  expect(await stars.fetchPicks()).toEqual({});
});

test('if two people upload at once, the picture of the first is restored', async () => {
  const { db, stars } = setUp();
  await stars.fetchPicks();
  const other = createStarPickStore({ ...db }, createMapCache());
  const { transact } = db;
  db.transact = async (path, update) => {
    const answer = await transact(path, update);
    // Lina decides while Omar's picture is on its way.
    db.transact = transact;
    await other.setBlob('57', PICTURE, 'Sami', 'Lina');
    return answer;
  };
  await expect(stars.setBlob('57', `${PICTURE}BBBB`, 'Adel', 'Omar')).rejects.toThrow('Somebody');
  await expect.poll(() => db.get('app_data/starblobs/57')).toBe(PICTURE);
});

test('"Looks right" keeps a chosen picture, and deciding many clubs at once leaves decided ones alone', async () => {
  const lastSeason = { status: 'replaced', url: LINK, name: 'Sami', by: 'Lina', ts: 1 };
  const { stars } = setUp({
    app_data: { starpicks: { 57: lastSeason, 58: { status: 'hidden', by: 'Lina', ts: 1 } } },
  });
  await stars.approve('57', 'Omar');
  expect(await stars.setUrlIfOpen('58', LINK, 'Adel', 'Omar')).toBe(false);
  expect(await stars.setUrlIfOpen('59', LINK, 'Adel', 'Omar')).toBe(true);
  const now = { by: 'Omar', ts: expect.any(Number) };
  const picks = await stars.fetchPicks();
  expect(picks).toEqual({
    57: { ...lastSeason, ...now },
    58: { status: 'hidden', by: 'Lina', ts: 1 },
    59: { status: 'replaced', url: LINK, name: 'Adel', ...now },
  });
  expect(picks[57]!.ts).toBeGreaterThan(1);
  await stars.approve('58', 'Omar');
  expect((await stars.fetchPicks())[58]).toEqual({ status: 'approved', ...now });
});

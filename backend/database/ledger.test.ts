import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { DAY_MS } from '../../src/domain/base/time';
import type { Rights } from './caller';
import { createClientWrites } from './clientWrites';
import { createLedger } from './ledger';
import { openTreeStore, type TreeStore } from './treeStore';

const KB = 1000;
const MB = 1000 * KB;
const HEAP = 4000 * MB;

const photo: Rights = { photo: true };

test.each<[string, number, number, number, Rights, number, number]>([
  ['a player with a picture and a long evening', 1, 1, 1.5 * MB, {}, HEAP, 1],
  ['a school of 500 on its first day', 500, 1, 60 * KB, {}, HEAP, 500],
  ['the same school, talking all evening', 500, 300, 0.6 * KB, {}, HEAP, 150_000],
  ['an editor with hundreds of pictures', 1, 500, 180 * KB, photo, HEAP, 500],
  ['a player who stores what they can', 1, 100, 40 * KB, {}, HEAP, 50],
  ['two hundred accounts from one address', 200, 40, 40 * KB, {}, HEAP, 2500],
  ['an editor without an end', 1, 9999, 180 * KB, photo, HEAP, 555],
  ['picks on a full server, behind a full address', 200, 2500, 0.25 * KB, {}, MB, 500_000],
  ['pictures for a small server', 1, 9999, 180 * KB, photo, 100 * MB, 200],
])('%s', (_, people, writes, bytes, rights, heap, expected) => {
  let taken = 0;
  const ledger = createLedger(() => taken * bytes, Date.now, heap);
  for (let person = 0; person < people; person++) {
    const name = `p${person}`;
    const payer = ledger.join('198.51.100.7', name);
    for (let n = 0; n < writes; n++) if (!ledger.store(payer, { name, rights }, bytes)) taken += 1;
  }
  expect(taken).toBe(expected);
});

const long = 'x'.repeat(1.5 * MB);
let folder: string;
let tree: TreeStore;
let now: number;

beforeEach(async () => {
  folder = await mkdtemp(join(tmpdir(), 'trovalo-ledger-'));
  tree = await openTreeStore(folder);
  now = Date.now();
});
afterEach(async () => {
  await tree.close();
  await rm(folder, { recursive: true });
});

/** The writes of a player who may change everything but the place `locked`. */
const startWriting = () => {
  const ledger = createLedger(tree.size, () => now, HEAP);
  const Ben = { name: 'Ben', rights: {}, round: 0, until: Number.POSITIVE_INFINITY };
  const payer = ledger.join('198.51.100.7', 'Ben');
  const writes = createClientWrites({
    tree,
    access: {
      isWriter: () => true,
      mayWrite: (_, steps) => !steps.includes('locked'),
      mayRead: () => true,
    },
    amounts: { takes: () => true },
    leagueCodes: { mustWait: () => false },
    leftWrites: { add: async () => true, cancel: async () => {}, happen: async () => {} },
    clock: () => now,
    session: '',
    caller: () => Ben,
    store: (person, added) => ledger.store(payer, person, added),
  });
  const save = async (place: string, value: string | null): Promise<string> =>
    (await writes.put({ p: place, d: value })).s;
  return { ...writes, save, added: () => payer.own.added };
};

test('what is over the day is refused in words of its own, until something is removed or the next day comes', async () => {
  const { save } = startWriting();

  expect(await save('a', long)).toBe('ok');
  // The same again adds nothing.
  expect(await save('a', long.replace('x', 'y'))).toBe('ok');
  expect(await save('b', long)).toBe('day_full');
  expect(tree.node(['b'])).toBeNull();
  expect(await save('a', null)).toBe('ok');
  expect(await save('b', long)).toBe('ok');
  expect(await save('c', long)).toBe('day_full');
  now += DAY_MS;
  expect(await save('c', long)).toBe('ok');
});

test('only what is stored counts', async () => {
  const { save, merge, leavePut, lost, added } = startWriting();
  expect(await save('a', 'x'.repeat(MB))).toBe('ok');
  const stored = added();
  const size = tree.size();

  const fields = { a: null, b: { c: 'x' }, 'b/c': null, locked: 'x' };
  expect((await merge({ p: '', d: fields })).s).toBe('permission_denied');
  expect([added(), tree.size()]).toEqual([stored, size]);

  vi.spyOn(tree, 'put').mockImplementationOnce(async (puts, allows) => {
    expect(puts.every(allows!)).toBe(true);
    throw new Error('No space left on device');
  });
  await expect(save('b', 'x'.repeat(MB / 2))).rejects.toThrow('No space');
  expect(added()).toBe(stored);

  // What is left for later lies there only until then.
  expect((await leavePut({ p: 'b', d: 'x'.repeat(MB / 2) })).s).toBe('ok');
  expect(added()).toBeGreaterThan(stored);
  await lost();
  expect(added()).toBe(stored);
});

import { afterEach, expect, test, vi } from 'vitest';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { createBoardStore, makeLeagueCode } from './boardStore';

const people = (count: number) =>
  Object.fromEntries(Array.from({ length: count }, (_, place) => [`player${place}`, 1]));
const codes = (count: number) =>
  Object.fromEntries([...'ABCDEFGHJK'].slice(0, count).map(letter => [`ZZZZZ${letter}`, true]));

const setup = (app_data: unknown = {}) => {
  const db = createMemoryAdapter({ app_data });
  return { db, board: createBoardStore(db) };
};

afterEach(() => vi.restoreAllMocks());

test('a league is created, found by a carelessly typed code, joined and left', async () => {
  const { board } = setup();
  const { code, name } = await board.create('Anna', '  The <b>crew ');
  expect(name).toBe('The bcrew');
  expect(code).toMatch(/^[A-HJ-NP-Z2-9]{6}$/);

  const typed = `${code.slice(0, 3)}-${code.slice(3)} `.toLowerCase();
  expect(await board.join('12', typed)).toMatchObject({ owner: 'Anna', members: ['Anna'] });
  expect((await board.fetchLeague(code))?.members).toEqual(['12', 'Anna']);
  expect(await board.myCodes('12')).toEqual([code]);

  await board.leave('12', typed);
  expect((await board.fetchLeague(code))?.members).toEqual(['Anna']);
  expect(await board.myCodes('12')).toEqual([]);
});

test('a code that is taken is never overwritten', async () => {
  vi.spyOn(Math, 'random').mockReturnValue(0);
  const taken = makeLeagueCode();
  const { board } = setup({ friendleagues: { [taken]: { name: 'First', owner: 'Ben' } } });
  await expect(board.create('Anna', 'Crew')).rejects.toThrow('Could not make a free code.');
  expect(await board.fetchLeague(taken)).toMatchObject({ name: 'First', owner: 'Ben' });
});

test('limits and refusals', async () => {
  const { db, board } = setup({
    friendleagues: {
      FULLAA: { name: 'Full', owner: 'player0', members: people(30) },
      FREEAA: { owner: 'player0', members: people(29) },
    },
    myleagues: { Busy: codes(10) },
  });
  await expect(board.create('a.b', 'Crew')).rejects.toThrow('Invalid username');
  await expect(board.create('Anna', ' <> ')).rejects.toThrow('Give the league a name.');
  await expect(board.create('Busy', 'Crew')).rejects.toThrow('You can be in 10 leagues at most.');
  await expect(board.join('Busy', 'FREEAA')).rejects.toThrow('You can be in 10 leagues at most.');
  await expect(board.join('Anna', 'NOSUCH')).rejects.toThrow('No league with that code.');
  await expect(board.join('Anna', 'FULLAA')).rejects.toThrow('That league is full.');
  expect(db.writes).toEqual([]);

  await board.join('player3', 'FULLAA');
  expect(db.writes.map(({ path }) => path)).toEqual(['app_data/myleagues/player3/FULLAA']);
});

test('both sides of a membership are sent before either is answered', () => {
  const { db } = setup();
  const sent: string[] = [];
  const set = (path: string) => {
    sent.push(path);
    return new Promise<void>(() => {});
  };
  void createBoardStore({ ...db, set }).leave('Anna', 'ABCDEF');
  expect(sent).toEqual([
    'app_data/friendleagues/ABCDEF/members/Anna',
    'app_data/myleagues/Anna/ABCDEF',
  ]);
});

test('somebody who just misses the last place is told that the league is full', async () => {
  const { db, board } = setup({ friendleagues: { LASTAA: { owner: 'x', members: people(29) } } });
  let places = 1;
  db.refuse(path => path.includes('/members/') && places-- <= 0);
  const joined = await Promise.allSettled([
    board.join('Anna', 'LASTAA'),
    board.join('Ben', 'LASTAA'),
  ]);
  expect(joined.map(({ status }) => status)).toEqual(['fulfilled', 'rejected']);
  expect(joined[1]).toMatchObject({ reason: { message: 'That league is full.' } });
  expect(await board.myCodes('Ben')).toEqual([]);
});

test('a code that is too short isn’t even looked up', async () => {
  const { db, board } = setup();
  expect(await board.fetchLeague('ab-12c')).toBeNull();
  expect(db.reads).toEqual([]);
});

import { describe, expect, test } from 'vitest';
import { dayAdd, dayKey, seedOf } from './daily';
import { createRecord, DominoMeta } from './stats';

const game = { mine: true, insane: false };

describe('the record of this device', () => {
  test('counts games and runs, and gives each achievement once', () => {
    const store = DominoMeta.memory();
    const record = createRecord(store);
    expect(record.onGame(game)).toEqual(['first_win']);
    expect(record.onGame(game)).toEqual([]);
    record.onGame({ ...game, mine: false });
    expect(record.get().stats).toMatchObject({ games: 3, gamesWon: 2, streak: 0, best: 2 });
    record.onGame(game);
    record.onGame(game);
    expect(record.onGame({ mine: true, insane: true })).toEqual(['streak3', 'insane_win']);
    expect(createRecord(store).get()).toEqual(record.get());
  });

  test('tells rounds won by going out from blocked ones, and ties from both', () => {
    const record = createRecord(DominoMeta.memory());
    expect(record.onRound({ mine: true, tie: false, type: 'blocked' })).toEqual(['block_win']);
    record.onRound({ mine: true, tie: false, type: 'domino' });
    record.onRound({ mine: true, tie: true, type: 'blocked' });
    expect(record.get().stats).toMatchObject({
      rounds: 3,
      roundsWon: 2,
      blockWins: 1,
      dominoWins: 1,
    });
  });

  test.each(['[]', 'not json', '5', '{"ach":5,"best":2}'])('starts from %s', text => {
    const store = DominoMeta.memory();
    store.setItem('domino.stats', text);
    const { stats } = createRecord(store).get();
    expect(stats).toMatchObject({ games: 0, best: text.includes('best') ? 2 : 0, ach: {} });
  });
});

describe('the daily challenge', () => {
  const [monday, tuesday, wednesday] = [20260831, 20260901, 20260902] as const;

  test('counts the first try of a day, and days in a row', () => {
    const record = createRecord(DominoMeta.memory());
    expect(record.onDaily({ mine: true, day: monday })).toEqual(['daily1']);
    expect(record.onDaily({ mine: false, day: monday })).toEqual([]);
    record.onDaily({ mine: true, day: tuesday });
    expect(record.get().daily).toMatchObject({ res: 'win', streak: 2, played: 2 });
    expect([tuesday, wednesday, 20260903].map(record.streakNow)).toEqual([2, 2, 0]);
    record.onDaily({ mine: true, day: 20260903 });
    expect(record.get().daily).toMatchObject({ streak: 1, best: 2 });
    record.onDaily({ mine: false, day: 20260904 });
    expect([record.streakNow(20260904), record.doneToday(20260904)]).toEqual([0, true]);
  });

  test.each([
    [20260101, -1, 20251231],
    [20240301, -1, 20240229],
    [20261231, 1, 20270101],
  ])('%i and %i days is %i', (key, days, result) => {
    expect(dayAdd(key, days)).toBe(result);
  });

  test.each([
    [0, 1_540_483_477],
    [20261219, 2_940_699_110],
  ])('day %i has the seed %i', (key, seed) => {
    expect(seedOf(key)).toBe(seed);
  });

  test('a day is a day on this device’s calendar', () => {
    expect(dayKey(new Date(2026, 11, 19, 23, 59))).toBe(20261219);
  });
});

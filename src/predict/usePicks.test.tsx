// @vitest-environment happy-dom
import { render } from 'preact';
import { useMemo, useState } from 'preact/hooks';
import { act } from 'preact/test-utils';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { NO_ANSWER } from '../core/line/noAnswer';
import { SIGN_IN_SECURELY } from '../core/line/serverCall';
import type { LockReply } from '../core/stores/lockPick';
import { createUsersRepository } from '../core/stores/usersRepository';
import { createMemoryAdapter, type MemoryAdapter } from '../domain/base/memoryAdapter';
import type { Match } from '../domain/match/match';
import { PICKS_CLOSED } from '../domain/match/matchStates';
import type { Predictions } from '../domain/people/user';
import { CHOSEN_ANEW, isChosenAnew } from '../domain/picks/chosenAnew';
import { noteAct } from './lastActs';
import { pruneNews, withNews } from './pickNews';
import { type Picks, usePicks } from './usePicks';

let reconnect: () => void;
/** The same for a page that was left. */
let reconnectLater: () => void;
vi.mock('../core/line/line', async original => ({
  ...(await original<typeof import('../core/line/line')>()),
  useReconnect: (listener: () => void) => {
    reconnect = listener;
  },
  onReconnect: (listener: () => void) => {
    reconnectLater = listener;
    return () => {};
  },
}));
let token: string | null;
vi.mock('../core/session/idToken', () => ({ idTokenOnDemand: async () => token }));

const NOW = Date.parse('2026-11-04T18:00:00Z');
const MATCH: Match = {
  id: 501,
  leagueId: 2021,
  utcDate: new Date(NOW + 10_000).toISOString(),
  status: 'TIMED',
  homeTeam: { id: 57, name: 'Arsenal' },
  awayTeam: { id: 61, name: 'Chelsea' },
};
const TEXTS = { notSaved: 'not saved', notLocked: 'not locked' };

let db: MemoryAdapter;
let picks: Picks;
/** The database tells the page what is stored now. */
let hear: (stored: Predictions) => void;
/** What the server says to a lock; nothing by default. */
let reply: LockReply | null;

const show = (
  stored?: Predictions,
  repo = createUsersRepository(db, { serverLock: async () => reply }),
) => {
  const Page = () => {
    const [predictions, setPredictions] = useState(stored);
    hear = setPredictions;
    const user = useMemo(() => ({ predictions }), [predictions]);
    picks = usePicks(repo, 'Nour', user, TEXTS);
    return null;
  };
  act(() => render(<Page />, document.body));
};
const shown = () => picks.player.predictions?.[501];
const settle = () => act(async () => void (await vi.advanceTimersByTimeAsync(0)));

beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
  db = createMemoryAdapter();
  reply = null;
  token = 'token';
});
afterEach(() => {
  act(() => render(null, document.body));
  vi.useRealTimers();
});

test('a pick counts as locked when the server says so, and not before', async () => {
  const patch = { choice: 'D', confirmed: true, lockedAt: NOW } as const;
  reply = { ok: true, results: [{ ok: true, patch }] };
  show({ 501: { choice: 'D', leagueId: 2021 } });
  let isLocked: Promise<boolean> | undefined;
  act(() => {
    isLocked = picks.lock(MATCH, 'D');
  });
  expect(shown()).toEqual({ choice: 'D', leagueId: 2021, isSending: true });
  await settle();
  expect(await isLocked).toBe(true);
  expect(shown()).toMatchObject(patch);
  expect(shown()?.isSending).toBeFalsy();
});

test.each(['D', 'W'] as const)(
  'a lock that overtakes its own choices counts, though %s is still stored',
  async choice => {
    const match = { ...MATCH, id: 502 };
    vi.spyOn(db, 'set').mockReturnValue(new Promise(() => {}));
    const seen = vi.fn();
    const repo = createUsersRepository(db, { serverLock: async ([pick]) => seen(pick!.seen) });
    show({ 502: { choice: 'D' } }, repo);
    act(() => picks.pick(match, 'W'));
    act(() => picks.pick(match, 'L'));
    // The choices are on their way from one page, and the lock is pressed on another.
    act(() => render(null, document.body));
    show({ 502: { choice: 'L' } }, repo);
    act(() => void picks.lock(match, 'L'));
    await settle();
    expect(isChosenAnew({ choice }, 'L', seen.mock.lastCall![0])).toBe(false);
  },
);

test('a refused lock gives the choice back with its reason', async () => {
  reply = { ok: true, results: [{ final: true, error: 'Too late, sorry.' }] };
  show({ 501: { choice: 'D', leagueId: 2021 } });
  act(() => void picks.lock(MATCH, 'D'));
  await settle();
  expect(shown()).toEqual({ choice: 'D', leagueId: 2021 });
  expect(picks.error).toBe('Too late, sorry.');
});

test('a lock that failed without a line is sent again once there is one, unless the pick has changed', async () => {
  show({ 501: { choice: 'D', leagueId: 2021 } });
  const lose = () => {
    db.refuse(() => {
      throw new Error(NO_ANSWER);
    });
    act(() => void picks.lock(MATCH, 'D'));
    return settle();
  };
  await lose();
  expect(picks.error).toBe('not locked');
  expect(shown()).toEqual({ choice: 'D', leagueId: 2021, lockFailed: true });

  db.refuse(() => false);
  act(() => picks.pick(MATCH, 'W'));
  act(() => reconnect());
  await settle();
  expect(shown()).toEqual({ choice: 'W', leagueId: 2021 });

  show({ 501: { choice: 'W', leagueId: 2021 } });
  await lose();
  db.refuse(() => false);
  // Another tab, whose choice waits for the line as well.
  const newValue = 'Nour/501';
  window.dispatchEvent(new StorageEvent('storage', { key: 'trovalo:last-act', newValue }));
  act(() => reconnect());
  await settle();
  expect(shown()).toEqual({ choice: 'W', leagueId: 2021 });

  await lose();
  db.refuse(() => false);
  // Another device.
  await db.set('app_data/users/Nour/predictions/501/choice', 'L');
  act(() => reconnect());
  await settle();
  expect([picks.error, shown()]).toEqual([CHOSEN_ANEW, { choice: 'L', leagueId: 2021 }]);

  show({ 501: { choice: 'L', leagueId: 2021 } });
  await lose();
  db.refuse(() => false);
  act(() => reconnect());
  await settle();
  expect([picks.error, shown()?.confirmed]).toEqual(['', true]);
});

test.each(['before', 'after'])(
  'a lock that is stored has not failed, also if the page learns that %s it gives up waiting for the answer',
  async when => {
    const locked = { choice: 'D', leagueId: 2021, confirmed: true } as const;
    db.refuse(() => {
      throw new Error(NO_ANSWER);
    });
    show({ 501: { choice: 'D', leagueId: 2021 } });
    act(() => void picks.lock(MATCH, 'D'));
    if (when === 'after') await settle();
    act(() => hear({ 501: locked }));
    await settle();
    expect([picks.error, shown()]).toEqual(['', locked]);
    act(() => reconnect());
    await settle();
    expect([picks.error, shown()]).toEqual(['', locked]);
  },
);

test.each([
  ['goes out with the line', () => {}, 'D', true],
  ['stays open when another choice was made there', () => picks.pick(MATCH, 'W'), 'W', null],
])('a lock whose page was left %s', async (_, change, choice, confirmed) => {
  db.refuse(() => {
    throw new Error(NO_ANSWER);
  });
  show();
  act(() => void picks.lock(MATCH, 'D'));
  act(() => render(null, document.body));
  await settle();
  db.refuse(() => false);
  show();
  act(change);
  act(() => reconnectLater());
  await settle();
  const pick = 'app_data/users/Nour/predictions/501';
  expect([await db.get(`${pick}/choice`), await db.get(`${pick}/confirmed`)]).toEqual([
    choice,
    confirmed,
  ]);
});

test('after kick-off nothing is locked, though the page has not noticed yet', async () => {
  show({ 501: { choice: 'W', leagueId: 2021 } });
  vi.setSystemTime(NOW + 11_000);
  act(() => void picks.lock(MATCH, 'W'));
  await settle();
  expect(picks.error).toBe(PICKS_CLOSED);
  expect(shown()?.confirmed).toBeUndefined();
  expect(db.writes).toEqual([]);
});

test.each([
  ['refused, since the match has begun', undefined, 'token', PICKS_CLOSED],
  ['refused, since nobody is signed in', undefined, null, SIGN_IN_SECURELY],
  ['lost with the connection', new Error('no answer'), 'token', 'not saved'],
])('a pick that is %s goes back to the stored one', async (_, failure, held, reason) => {
  token = held;
  db.refuse(() => {
    if (failure) throw failure;
    return true;
  });
  show({ 501: { choice: 'W', leagueId: 2021 } });
  act(() => picks.pick(MATCH, 'L'));
  expect(shown()?.choice).toBe('L');
  await settle();
  expect(shown()?.choice).toBe('W');
  // It won't be saved by itself, so the message stays.
  act(() => reconnect());
  expect(picks.error).toBe(reason);
});

test('a lock that had to wait counts no more when something else was chosen in the meantime', async () => {
  show({ 501: { choice: 'D', leagueId: 2021 } });
  act(() => void picks.lock(MATCH, 'D'));
  noteAct('Nour', 501, { choice: 'L' });
  await settle();
  expect([picks.error, db.writes]).toEqual([CHOSEN_ANEW, []]);
});

test('a pick that was lost goes, also when something else was chosen in “Don’t miss out” since', async () => {
  db.refuse(() => true);
  show();
  act(() => picks.pick(MATCH, 'L'));
  noteAct('Nour', 501, {});
  await settle();
  expect(shown()).toBeUndefined();
});

const LOCKED = { choice: 'W', confirmed: true } as const;
const OWN_RESULT = { result: 'correct', score: '1-0', ppEarned: 2 } as const;

test('the server’s result wins over the page’s own', () => {
  const stored: Predictions = { 501: { ...LOCKED, result: 'wrong', score: '1-1' } };
  expect(withNews({ 501: LOCKED }, { 501: OWN_RESULT })[501]).toEqual({ ...LOCKED, ...OWN_RESULT });
  expect(withNews(stored, { 501: OWN_RESULT })).toEqual(stored);
  expect(pruneNews({ 501: OWN_RESULT }, stored)).toEqual({});
});

test('no open choice hides the locked one', () => {
  expect(withNews({ 501: LOCKED }, { 501: { choice: 'L' } })[501]).toEqual(LOCKED);
});

test('what has been stored is no news any more', () => {
  const news = { 501: { ...LOCKED, awayWin: null }, 502: { choice: 'D' } } as const;
  expect(pruneNews(news, { 501: LOCKED, 502: { choice: 'W' } })).toEqual({ 502: news[502] });
});

// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { NO_ANSWER } from '../core/line/noAnswer';
import { SIGN_IN_SECURELY } from '../core/line/serverCall';
import type { ServerLock } from '../core/stores/lockPick';
import { createUsersRepository } from '../core/stores/usersRepository';
import { createMemoryAdapter, type MemoryAdapter } from '../domain/base/memoryAdapter';
import type { Choice, Match } from '../domain/match/match';
import type { UserRecord } from '../domain/people/user';
import { CHOSEN_ANEW } from '../domain/picks/chosenAnew';
import { noteAct } from './lastActs';
import { QuickPredict } from './QuickPredict';
import { type QuickPredictProps, useQuickPredict } from './quick/useQuickPredict';
import { type Picks, usePicks } from './usePicks';

let reconnect: () => void;
vi.mock('../core/line/line', async original => ({
  ...(await original<typeof import('../core/line/line')>()),
  useReconnect: (listener: () => void) => {
    reconnect = listener;
  },
}));
vi.mock('../core/session/idToken', () => ({ idTokenOnDemand: async () => null }));

const NOW = Date.parse('2026-11-04T18:00:00Z');
const SECOND = 1000;

const match = (id: number, seconds: number, home: string): Match => ({
  id,
  leagueId: 2021,
  utcDate: new Date(NOW + seconds * SECOND).toISOString(),
  status: 'TIMED',
  homeTeam: { id, name: home },
  awayTeam: { id: id + 100, name: 'Fulham' },
});
const MATCHES = [match(1, 10, 'Arsenal'), match(2, 1800, 'Chelsea')];

const Quick = (props: QuickPredictProps) => <QuickPredict {...useQuickPredict(props)} />;

let db: MemoryAdapter;
const matchesRepo = {
  subscribeLive: (onMatches: (matches: Match[]) => void) => {
    onMatches(MATCHES);
    return () => {};
  },
};
const show = (user: UserRecord, serverLock?: ServerLock) =>
  act(() =>
    render(
      <Quick
        matchesRepo={matchesRepo}
        repo={createUsersRepository(db, { serverLock })}
        user={{ leagues: [2021], predictions: { 9: { choice: 'D' } }, ...user }}
        name="Nour"
      />,
      document.body,
    ),
  );
const press = (label: string) =>
  act(async () => {
    const buttons = [...document.querySelectorAll('button')];
    buttons.find(button => button.textContent === label)!.click();
    await vi.advanceTimersByTimeAsync(0);
  });
const offered = () =>
  [...document.querySelectorAll('fieldset')].map(group => group.getAttribute('aria-label'));

const refusal = () => document.querySelector('[role=alert]')?.textContent;

beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
  localStorage.clear();
  db = createMemoryAdapter();
});
afterEach(() => {
  act(() => render(null, document.body));
  vi.useRealTimers();
});

test('a match that has just kicked off is refused before anything is written; the others are locked', async () => {
  show({});
  await press('Arsenal');
  await press('Chelsea');
  vi.setSystemTime(NOW + 11 * SECOND);
  await press('🔒 Lock all 2 picks');

  expect(refusal()).toBe('Predictions for this match are closed.');
  const said = [...document.querySelectorAll('li')].map(row =>
    row.textContent?.includes('Locked in'),
  );
  expect(said).toEqual([false, true]);
  const written = db.writes.map(({ path }) => path);
  expect(written).toContain('app_data/users/Nour/predictions/2/confirmed');
  expect(written.filter(path => path.includes('predictions/1/'))).toEqual([]);

  // The answer stays longer than the list that it was about.
  show({ predictions: { 2: { confirmed: true } } });
  act(() => void vi.advanceTimersByTime(30 * SECOND));
  expect(offered()).toEqual([]);
  expect(document.querySelector('[role=alert]')).not.toBeNull();
  await press('Got it');
  expect(document.querySelector('dialog')).toBeNull();
});

test('all picks are on their way before the first one is answered, as somebody may sign out', async () => {
  const sent: unknown[] = [];
  show({}, async ([pick]) => {
    sent.push(pick?.matchId);
    return new Promise(() => {});
  });
  await press('Arsenal');
  await press('Chelsea');
  await press('🔒 Lock all 2 picks');
  expect(sent).toEqual([1, 2]);
});

test.each([
  ['without a connection', new Error('timeout'), 'Could not lock. Check your connection.'],
  ['without a secure sign-in', null, SIGN_IN_SECURELY],
])('%s the choices stay', async (_, failure, reason) => {
  db.refuse(() => {
    if (failure) throw failure;
    return true;
  });
  show({});
  await press('Chelsea');
  await press('🔒 Lock my pick');
  expect(refusal()).toBe(reason);
  expect(document.querySelector('[aria-pressed=true]')?.textContent).toBe('Chelsea');
});

test('what was pressed without a line goes out as soon as there is one', async () => {
  db.refuse(() => {
    throw new Error('timeout');
  });
  show({});
  await press('Chelsea');
  await press('🔒 Lock my pick');
  db.refuse(() => false);
  await act(async () => {
    reconnect();
    await vi.advanceTimersByTimeAsync(0);
  });
  expect(refusal()).toBeUndefined();
  expect(await db.get('app_data/users/Nour/predictions/2/confirmed')).toBe(true);
});

test('only what was pressed goes out with the line: nothing chosen or changed since', async () => {
  const isLocked = (id: number) => db.get(`app_data/users/Nour/predictions/${id}/confirmed`);
  const lose = async (): Promise<void> => {
    db.refuse(() => {
      throw new Error('timeout');
    });
    await press('🔒 Lock my pick');
    await act(async () => void (await vi.advanceTimersByTimeAsync(SECOND)));
    db.refuse(() => false);
  };
  const goOn = () =>
    act(async () => {
      reconnect();
      await vi.advanceTimersByTimeAsync(0);
    });
  show({});
  await press('Chelsea');
  await lose();
  await press('Arsenal');
  await goOn();
  expect([await isLocked(1), await isLocked(2)]).toEqual([null, true]);

  show({ predictions: { 2: { confirmed: true } } });
  await lose();
  await press('Draw');
  await goOn();
  expect([refusal(), await isLocked(1)]).toEqual([undefined, null]);

  // Chosen on a card, whose choice waits for the line as well: the strip hasn't been drawn anew.
  await lose();
  noteAct('Nour', 1, {});
  await goOn();
  expect([refusal(), await isLocked(1)]).toEqual([undefined, null]);
  await press('Draw');

  // Changed on a card or another device, not in the strip.
  await lose();
  await db.set('app_data/users/Nour/predictions/1/choice', 'L');
  await goOn();
  expect([refusal(), await isLocked(1)]).toEqual([CHOSEN_ANEW, null]);
});

test('of what was done with a pick here and on its card, only the last counts', async () => {
  const repo = createUsersRepository(db);
  let card!: Picks;
  let goOnWithCard!: () => void;
  const Card = ({ user }: { user: UserRecord }) => {
    card = usePicks(repo, 'Nour', user, { notSaved: '', notLocked: 'not locked' });
    goOnWithCard = reconnect;
    return null;
  };
  const hear = (choice: Choice): void => {
    const user = { leagues: [2021], predictions: { 2: { choice } } };
    const strip = { matchesRepo, repo, user, name: 'Nour' };
    act(() =>
      render([<Quick key="strip" {...strip} />, <Card key="card" user={user} />], document.body),
    );
  };
  const pressed = () => document.querySelector('[aria-pressed=true]')?.textContent;
  hear('L');
  await press('Chelsea');
  act(() => card.pick(MATCHES[1]!, 'D'));
  hear('D');
  expect(pressed()).toBe('Draw');

  db.refuse(() => {
    throw new Error(NO_ANSWER);
  });
  await act(async () => void (await card.lock(MATCHES[1]!, 'D')));
  expect(card.error).toBe('not locked');
  db.refuse(() => false);
  await press('Chelsea');
  await act(async () => goOnWithCard());
  expect(await db.get('app_data/users/Nour/predictions/2/confirmed')).toBeNull();
  expect(pressed()).toBe('Chelsea');
});

test('when the line breaks between two answers, only the pick that wasn’t locked goes out again', async () => {
  const sent: unknown[] = [];
  let isLost = true;
  const serverLock: ServerLock = async ([pick]) => {
    sent.push(pick?.matchId);
    const isLocked = pick?.matchId === 1 || !isLost;
    return isLocked ? { ok: true, results: [{ ok: true, patch: { confirmed: true } }] } : null;
  };
  db.refuse(() => {
    throw new Error('timeout');
  });
  show({}, serverLock);
  await press('Arsenal');
  await press('Chelsea');
  await press('🔒 Lock all 2 picks');
  expect(refusal()).toBe('Could not lock. Check your connection.');
  isLost = false;
  await act(async () => {
    reconnect();
    await vi.advanceTimersByTimeAsync(0);
  });
  expect([sent, refusal()]).toEqual([[1, 2, 2], undefined]);
});

test('what was put off stays away after a new start', async () => {
  show({});
  expect(offered()).toEqual(['Arsenal against Fulham', 'Chelsea against Fulham']);
  await press('Not now');
  act(() => render(null, document.body));
  show({});
  expect(offered()).toEqual([]);
});

test('what was chosen elsewhere and not locked is shown as pressed, and can be taken back', async () => {
  show({ predictions: { 2: { choice: 'D' } } });
  const lockText = () => document.querySelector('button.wide')?.textContent;
  expect(lockText()).toBe('🔒 Lock my pick');
  await press('Arsenal');
  expect(lockText()).toBe('🔒 Lock all 2 picks');
  act(() => document.querySelectorAll<HTMLElement>('[aria-pressed=true]')[1]!.click());
  expect(lockText()).toBe('🔒 Lock my pick');
});

test('what was chosen elsewhere a moment ago isn’t locked by a tap that was on its way', async () => {
  const pass = (seconds: number) =>
    act(async () => void (await vi.advanceTimersByTimeAsync(seconds * SECOND)));
  const isLockedByTap = async () => {
    const tap = new MouseEvent('click', { bubbles: true, detail: 1 });
    document.querySelector('button.wide')!.dispatchEvent(tap);
    await pass(0);
    return db.get('app_data/users/Nour/predictions/2/confirmed');
  };
  show({});
  await pass(5);
  show({ predictions: { 2: { choice: 'D' } } });
  expect(await isLockedByTap()).toBeNull();
  await pass(1);
  expect(await isLockedByTap()).toBe(true);
});

test('a choice made on another device since the tap here isn’t overruled unseen', async () => {
  show({});
  await press('Arsenal');
  await db.set('app_data/users/Nour/predictions/1/choice', 'D');
  show({ predictions: { 1: { choice: 'D' } } });
  await press('🔒 Lock my pick');
  expect(refusal()).toBe(CHOSEN_ANEW);
  expect(document.querySelector('[aria-pressed=true]')?.textContent).toBe('Draw');
});

test('"Press again" is only about the picks that were chosen then', async () => {
  const lock = () => document.querySelector('button.wide')!;
  show({});
  // On another device.
  show({ predictions: { 2: { choice: 'D' } } });
  act(() => void lock().dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1 })));
  expect(lock().textContent).toBe('Press again to lock');
  await press('Arsenal');
  expect(lock().textContent).toBe('🔒 Lock all 2 picks');
});

test('on a short screen, every pick made elsewhere is shown before it is locked', async () => {
  // No row fits into the list.
  vi.spyOn(HTMLLIElement.prototype, 'getBoundingClientRect').mockReturnValue(
    new DOMRect(0, 50, 9, 9),
  );
  show({ predictions: { 1: { choice: 'D' }, 2: { choice: 'D' } } });
  await act(async () => void (await vi.advanceTimersByTimeAsync(6 * SECOND)));
  await press('🔒 Lock all 2 picks');
  await press('Press again to lock');
  const secondTap = new MouseEvent('click', { bubbles: true, detail: 1 });
  await act(async () => void document.querySelector('button.wide')!.dispatchEvent(secondTap));
  expect(db.writes).toEqual([]);
  await press('Press again to lock');
  expect(await db.get('app_data/users/Nour/predictions/2/confirmed')).toBe(true);
  vi.restoreAllMocks();
});

test('people without any pick yet see one line until they tap it', async () => {
  show({ predictions: {} });
  expect(offered()).toEqual([]);
  await press("⏱ Don't miss out: 2 matches are about to start");
  expect(offered()).toHaveLength(2);
});

import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Match, MatchMark } from '../../domain/match/match';
import { arsenalChelsea, marksOf } from '../match.fixture';
import { openAlertDesk, type ShownAlerts } from './alertDesk';
import { type RoomReminderKind, roomReminderState } from './roomReminderState';

const ALL = { goals: true, trovalo: true, fulltime: true };
const ARSENAL = 57;
const settings = new Map<string, string>();

let onLive: (matches: Match[]) => void;
let onGoals: (goals: Record<string, MatchMark[]>) => void;
let shown: ShownAlerts;
const play = vi.fn();
/** Each squad has one player; only the player's own side has the face. */
const fetchTeam = vi.fn(
  async (id: number | string) =>
    ({
      squad: [{ name: id === ARSENAL ? 'Bukayo Saka' : 'Cole Palmer', photo: faceOf(id) }],
    }) as never,
);

const open = (follows = {}, players: { name: string }[] = []) =>
  openAlertDesk(
    {
      matches: {
        subscribeLive: listener => {
          onLive = listener;
          return () => {};
        },
        subscribeEvents: listener => {
          onGoals = listener;
          return () => {};
        },
        fetchTeam,
      },
      follows: () => follows,
      players: () => players,
      play,
    },
    next => {
      shown = next;
    },
  );
const faceOf = (id: number | string) => `https://pictures.example/${id}.png`;
const score = (home: number, away: number, id = 7): Match =>
  arsenalChelsea({ id, score: { fullTime: { home, away } } });
const wait = (ms: number) => vi.advanceTimersByTimeAsync(ms);
const titles = () => shown.toasts.map(({ title }) => title);

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('localStorage', { getItem: (key: string) => settings.get(key) ?? null });
  shown = { toasts: [], flash: null };
});
afterEach(() => {
  settings.clear();
  vi.unstubAllGlobals();
  vi.useRealTimers();
  vi.clearAllMocks();
});

test('a goal is first the club’s, then the player’s, and fills the screen for a moment', async () => {
  open();
  onLive([score(0, 0)]);
  onLive([score(1, 0)]);
  await wait(100);
  expect(shown).toMatchObject({
    toasts: [{ title: 'GOAL!', sub: "Arsenal score · 40'" }],
    flash: null,
  });
  expect(play.mock.calls).toEqual([['goal', 2021]]);

  onGoals({ 7: marksOf('goal home 40 Bukayo Saka') });
  await wait(0);
  const named = { title: '⚽ GOAL! Bukayo Saka', face: faceOf(ARSENAL) };
  expect(shown).toMatchObject({ toasts: [named], flash: named });
  await wait(3800);
  expect([shown.flash, shown.toasts.length]).toEqual([null, 1]);
  await wait(9000);
  expect(shown.toasts).toEqual([]);
});

test('after a goal was taken back, the next one with the same score is news again', async () => {
  open();
  for (const goals of [0, 1]) onLive([score(goals, 0)]);
  onGoals({ 7: marksOf('goal home 40 Bukayo Saka') });
  await wait(0);
  onLive([score(0, 0)]);
  expect(titles()).toEqual(['Score corrected']);
  onGoals({});
  onLive([score(1, 0)]);
  onGoals({ 7: marksOf('goal home 44 Kai Havertz') });
  await wait(0);
  expect(titles()).toEqual(['Score corrected', '⚽ GOAL! Kai Havertz']);
  expect(shown.flash?.player).toBe('Kai Havertz');
});

test('an own goal stars nobody, and its face is in the other club’s squad', async () => {
  open({}, [{ name: 'Cole Palmer' }]);
  onLive([score(0, 0)]);
  onLive([score(1, 0)]);
  onGoals({ 7: marksOf('og home 12 Cole Palmer') });
  await wait(100);
  expect(shown.toasts).toMatchObject([
    { title: '⚽ GOAL! Cole Palmer', sub: "Own goal · 12'", face: faceOf(61) },
  ]);
});

test('of other clubs’ matches only the goals of followed players are told, however many wait', async () => {
  open({ 99: ALL }, [{ name: 'Bukayo Saka' }]);
  const matches = Array.from({ length: 35 }, (_, id) => id + 1);
  onLive(matches.map(id => score(0, 0, id)));
  onLive(matches.map(id => score(1, 0, id)));
  await wait(3000);
  expect(shown.toasts).toEqual([]);
  onGoals({ 34: marksOf('goal home 5 Cole Palmer'), 35: marksOf('goal home 5 B. Saka') });
  await wait(0);
  expect(titles()).toEqual(['⭐ B. Saka scored!']);
  expect(fetchTeam).toHaveBeenCalledOnce();
});

test('three toasts at most; while alerts are off nothing is kept for later', async () => {
  settings.set('zq_live_alerts', 'off');
  open();
  onLive([1, 2, 3, 4].map(id => score(0, 0, id)));
  onLive([1, 2, 3, 4].map(id => score(1, 0, id)));
  await wait(3000);
  settings.clear();
  onLive([1, 2, 3, 4].map(id => score(1, 0, id)));
  expect(shown.toasts).toEqual([]);
  onLive([1, 2, 3, 4].map(id => score(1, 1, id)));
  expect(shown.toasts.map(({ match }) => match.id)).toEqual([2, 3, 4]);
});

const KICK_OFF = Date.parse('2026-11-04T20:00:00Z');

test.each<[string, Match['status'], RoomReminderKind | null]>([
  ['19:19:59', 'TIMED', null],
  ['19:20:00', 'TIMED', 'soon'],
  ['19:30:00', 'TIMED', 'open'],
  ['19:45:00', 'TIMED', null],
  ['19:30:00', 'POSTPONED', null],
  ['19:30:00', 'CANCELLED', null],
  ['19:30:00', 'FINISHED', null],
])('at %s a followed club’s match that is %s reminds: %s', (time, status, kind) => {
  const match = arsenalChelsea({ status, utcDate: new Date(KICK_OFF).toISOString() });
  const now = Date.parse(`2026-11-04T${time}Z`);
  expect(roomReminderState(match, ['57'], now)).toBe(kind);
  expect(roomReminderState(match, ['99'], now)).toBeNull();
});

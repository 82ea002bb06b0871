// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { noteChange } from '../core/ui/strayTap';
import { normalizeCardStyle } from '../domain/app/cardStyles';
import type { Match } from '../domain/match/match';
import { fullTimeScore } from '../domain/match/matchStates';
import { loadLockEngine, playShatterFx } from '../effects/lockLoader';
import { playSeal } from './effects/lockBurst';
import { MatchCard, type MatchCardProps } from './MatchCard';

vi.mock('../domain/match/matchStates', { spy: true });
vi.mock('./effects/lockBurst', () => ({ playSeal: vi.fn() }));
vi.mock('../effects/lockLoader', () => ({
  lockFxAllowed: () => true,
  loadLockEngine: vi.fn(),
  playShatterFx: vi.fn(async () => true),
  prefersReducedMotion: () => false,
}));

const KICK_OFF = Date.parse('2026-03-14T20:00:00Z');
const MATCH: Match = {
  id: 7,
  leagueId: 2021,
  utcDate: new Date(KICK_OFF).toISOString(),
  status: 'TIMED',
  competition: { id: 2021, name: 'Premier League' },
  homeTeam: { id: 57, name: 'Arsenal FC' },
  awayTeam: { id: 61, name: 'Chelsea FC' },
};
const playing = (home: number, away: number): Match => ({
  ...MATCH,
  status: 'IN_PLAY',
  score: { fullTime: { home, away } },
});

const page = document.body;
const show = (props: Partial<MatchCardProps> = {}) =>
  act(() =>
    render(<MatchCard match={MATCH} canPick onPick={vi.fn()} onLock={vi.fn()} {...props} />, page),
  );
const pass = (ms: number) =>
  act(async () => {
    await vi.advanceTimersByTimeAsync(ms);
  });
const button = (text: string) =>
  [...page.querySelectorAll('button')].find(({ textContent }) => textContent?.includes(text))!;

beforeEach(() => {
  vi.useFakeTimers({ now: KICK_OFF - 3_600_000 });
});
afterEach(() => {
  act(() => render(null, page));
  vi.useRealTimers();
  vi.clearAllMocks();
});

test('a pick makes the scene ready, a lock plays it, and the card glows in the colour of the side', async () => {
  const onPick = vi.fn();
  const fx = normalizeCardStyle({ preset: 'clash', c1: '#aa0000' });
  show({ fx, onPick, pred: { choice: 'W' } });
  button('Draw').click();
  await pass(100);
  expect(onPick).toHaveBeenCalledWith('D');
  expect(loadLockEngine).toHaveBeenCalled();

  button('Lock prediction').click();
  await pass(100);
  const look = expect.objectContaining({ choice: 'home', seed: 7 });
  expect(playShatterFx).toHaveBeenCalledWith(page.querySelector('.mcard'), look);
  expect(playSeal).not.toHaveBeenCalled();
  const card = page.querySelector<HTMLElement>('.mcard.sealed');
  expect(card?.style.getPropertyValue('--seal')).toBe('#aa0000');
  await pass(1800);
  expect(page.querySelector('.sealed')).toBeNull();
});

test('a tap shows its pick before the click; a finger that stays or scrolls picks nothing', async () => {
  const onPick = vi.fn();
  show({ onPick });
  const draw = button('Draw');
  const touch = (type: string, timeStamp: number, clientY = 0): Event => {
    const event = new Event(type, { bubbles: true, cancelable: true });
    const place = { clientX: 0, clientY };
    Object.defineProperty(event, 'timeStamp', { value: timeStamp });
    act(() => void draw.dispatchEvent(Object.assign(event, place, { changedTouches: [place] })));
    return event;
  };
  touch('pointerdown', 1000);
  expect(touch('touchend', 1900).defaultPrevented).toBe(false);
  touch('pointerdown', 3000);
  expect(touch('touchend', 3100, 40).defaultPrevented).toBe(false);
  touch('pointerdown', 4000);
  touch('pointercancel', 4050);
  expect(touch('touchend', 4100).defaultPrevented).toBe(false);
  await pass(400);
  expect(onPick).not.toHaveBeenCalled();

  touch('pointerdown', 5000);
  expect(touch('touchend', 5070).defaultPrevented).toBe(true);
  expect(draw.ariaPressed ?? draw.getAttribute('aria-pressed')).toBe('true');
  expect(onPick).not.toHaveBeenCalled();
  await pass(400);
  expect(onPick).toHaveBeenCalledExactlyOnceWith('D');

  // A second tap, say, that was meant for a window that has just closed.
  const ignore = (event: Event): void => event.stopImmediatePropagation();
  addEventListener('click', ignore, true);
  touch('pointerdown', 6000);
  touch('touchend', 6070);
  await pass(400);
  removeEventListener('click', ignore, true);
  expect(draw.getAttribute('aria-pressed')).toBe('false');
  act(() => render(null, page));
  expect(onPick).toHaveBeenCalledTimes(1);
});

test.each([
  ['plays the seal where the style has no scene', undefined, 1],
  ['plays nothing when the page refused it on the spot', false, 0],
])('a lock %s', async (_, answer, seals) => {
  const fx = normalizeCardStyle({ preset: 'clash', lock: false });
  show({ fx, pred: { choice: 'L' }, onLock: () => answer });
  button('Lock prediction').click();
  await pass(100);
  expect(playSeal).toHaveBeenCalledTimes(seals);
  expect(playShatterFx).not.toHaveBeenCalled();
});

test('a goal flashes for 3.5 seconds; the first score and a goal taken back do not', async () => {
  vi.setSystemTime(KICK_OFF + 600_000);
  const flashes = () => page.querySelector('.mcard.goal [role=status]')?.textContent ?? '';
  show();
  show({ match: playing(0, 0) });
  expect(flashes()).toBe('');
  show({ match: playing(1, 0) });
  expect(flashes()).toBe('⚽ GOAL!');
  await pass(3000);
  show({ match: playing(1, 1) });
  await pass(3000);
  expect(flashes()).toBe('⚽ GOAL!');
  await pass(600);
  expect(flashes()).toBe('');
  show({ match: playing(1, 0) });
  expect(flashes()).toBe('');
});

test('a tap shows before anybody hears of it, and is told before a lock or the end of the card', async () => {
  const told: string[] = [];
  const onPick = (choice: string) => told.push(`pick ${choice}`);
  const onLock = (choice: string) => told.push(`lock ${choice}`);
  show({ pred: { choice: 'W' }, onPick, onLock });
  act(() => button('Draw').click());
  expect(button('Draw').getAttribute('aria-pressed')).toBe('true');
  expect(told).toEqual([]);
  button('Lock prediction').click();
  expect(told).toEqual(['pick D', 'lock D']);

  button('Chelsea').click();
  act(() => render(null, page));
  await pass(1000);
  expect(told.slice(2)).toEqual(['pick L']);
});

test('equal props draw nothing, yet the newest callback is the one called', async () => {
  show({ onPick: () => {} });
  vi.mocked(fullTimeScore).mockClear();
  const onPick = vi.fn();
  show({ match: structuredClone(MATCH), onPick });
  expect(fullTimeScore).not.toHaveBeenCalled();
  button('Arsenal').click();
  await pass(100);
  expect(onPick).toHaveBeenCalledWith('W');
});

test('a match that is called off has no countdown', () => {
  show({ match: { ...MATCH, status: 'POSTPONED' }, canPick: false });
  expect(page.querySelector('[role=timer]')).toBeNull();
  expect(page.textContent).toContain('Postponed');
});

const tapLock = () =>
  act(
    () =>
      void page
        .querySelector('.lock-btn')!
        .dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1 })),
  );

test('a tap that was meant for a window that has just closed locks nothing, and says so', async () => {
  const onLock = vi.fn();
  show({ pred: { choice: 'W' }, onLock });
  noteChange();
  await tapLock();
  expect(onLock).not.toHaveBeenCalled();
  expect(page.querySelector('[role=status]')?.textContent).toBe('Press again to lock');
  await pass(600);
  await tapLock();
  expect(onLock).toHaveBeenCalled();
});

test('a choice that has just changed by itself isn’t locked yet; one that was tapped is', async () => {
  const onLock = vi.fn();
  show({ pred: { choice: 'W' }, onLock });
  await pass(600);
  act(() => button('Chelsea').click());
  await pass(100);
  show({ pred: { choice: 'L' }, onLock });
  await tapLock();
  expect(onLock).toHaveBeenLastCalledWith('L');

  // It wasn't saved.
  show({ pred: { choice: 'W' }, onLock });
  await tapLock();
  expect(onLock).toHaveBeenCalledTimes(1);
  await pass(600);
  await tapLock();
  expect(onLock).toHaveBeenLastCalledWith('W');
});

test('a match that kicks off in front of somebody’s eyes says so, and its card keeps its height', () => {
  const isFolded = () => page.querySelector('.mcard')!.hasAttribute('data-folded');
  show({ pred: { choice: 'W' } });
  show({ pred: { choice: 'W' }, match: playing(0, 0), canPick: false });
  expect(page.textContent).toContain('Predictions closed');
  expect(isFolded()).toBe(false);
  act(() => render(null, page));
  show({ pred: { choice: 'W' }, match: playing(0, 0), canPick: false });
  expect(isFolded()).toBe(true);
});

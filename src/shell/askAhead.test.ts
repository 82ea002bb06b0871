// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import type { Services } from '../core/services';
import { askAhead } from './askAhead';

test('a tap on a link and a move without one each ask once for what the page needs', () => {
  const askForBoard = vi.fn(async () => {});
  const board = { askForBoard, preload: async () => {} };
  const services = { board, room: {}, domino: {} } as unknown as Services;
  const stop = askAhead(services, { isOwner: false, roles: [] });
  const goTo = (hash: string): void => {
    history.replaceState(null, '', hash);
    dispatchEvent(new Event('hashchange'));
  };

  document.body.innerHTML = '<a href="#/leaderboard"><b>Leaderboard</b></a>';
  document.querySelector('b')!.click();
  expect(askForBoard).toHaveBeenCalledTimes(1);
  goTo('#/leaderboard');
  expect(askForBoard).toHaveBeenCalledTimes(1);

  goTo('#/home');
  goTo('#/leaderboard');
  expect(askForBoard).toHaveBeenCalledTimes(2);
  stop();
});

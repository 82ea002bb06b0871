// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import { closeTopmost } from '../../../../core/ui/useBackCloses';
import { DominoMeta } from '../../stats';
import { mount } from './mount';

vi.mock('../createTable', () => {
  throw new Error('No connection');
});

test('whoever leaves before the table has come is back at the menu, and has lost no challenge', async () => {
  vi.useFakeTimers();
  const game = mount(document.body);
  const root = document.querySelector<HTMLElement>('.dm-root')!;
  const press = (act: string) => root.querySelector<HTMLElement>(`[data-act=${act}]`)!.click();
  for (const leave of [() => press('leave'), closeTopmost]) {
    press('daily');
    press('dailygo');
    await vi.advanceTimersByTimeAsync(5000);
    expect(root.textContent).toContain('Loading…');
    leave();
    expect([root.dataset.view, DominoMeta.get().daily.played]).toEqual(['menu', 0]);
  }
  game.destroy();
});

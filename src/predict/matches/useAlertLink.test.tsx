// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Match } from '../../domain/match/match';
import { useAlertLink } from './useAlertLink';

const scroll = vi.spyOn(Element.prototype, 'scrollIntoView');

const Page = ({ ids }: { ids: number[] }) => {
  useAlertLink({ status: 'ready', matches: ids.map(id => ({ id }) as Match), ts: 1 });
  return ids.map(id => <article key={id} id={`match-${id}`} />);
};

const show = async (...ids: number[]): Promise<void> => {
  act(() => render(<Page ids={ids} />, document.body));
  await vi.advanceTimersByTimeAsync(1000);
};

beforeEach(() => {
  vi.useFakeTimers();
  scroll.mockClear();
  location.hash = '#/predict?m=7';
});
afterEach(() => {
  act(() => render(null, document.body));
  vi.useRealTimers();
});

test('an alert leads to its match, also when that comes late', async () => {
  await show(1);
  expect(scroll).not.toHaveBeenCalled();
  await show(1, 7);
  expect(scroll).toHaveBeenCalled();
  expect(location.hash).toBe('#/predict');
});

test.each(['keydown', 'wheel'])(
  'whoever has gone on to read something else stays there (%s)',
  async deed => {
    await show(1);
    window.dispatchEvent(new Event(deed));
    await vi.advanceTimersByTimeAsync(60_000);
    await show(1, 7);
    expect(scroll).not.toHaveBeenCalled();
  },
);

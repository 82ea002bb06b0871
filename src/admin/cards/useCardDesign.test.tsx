// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, expect, test, vi } from 'vitest';
import type { Services } from '../../core/services';
import { type CardStyleConfig, normalizeCardStyles } from '../../domain/app/cardStyles';
import { labMatches } from './labMatches';
import { type CardDesign, useCardDesign } from './useCardDesign';

const [first, second] = labMatches(0).map((match, place) => ({ ...match, id: 501 + place }));

let design: CardDesign;
afterEach(() => render(null, document.body));

const open = () => {
  let arrive: (styles: CardStyleConfig) => void = () => {};
  const cardStyles = {
    fetch: () =>
      new Promise<CardStyleConfig>(done => {
        arrive = done;
      }),
    set: vi.fn(async () => true),
  };
  const Studio = ({ upcoming }: { upcoming: (typeof first)[] }) => {
    design = useCardDesign({ cardStyles } as unknown as Services, upcoming as never, 'Lina');
    return null;
  };
  return {
    set: cardStyles.set,
    show: (...upcoming: (typeof first)[]) =>
      act(() => render(<Studio upcoming={upcoming} />, document.body)),
    arrive: (stored: unknown) => act(async () => arrive(normalizeCardStyles(stored))),
  };
};

test('a match that arrives late, or ends, changes nothing that was begun', async () => {
  const { show, arrive, set } = open();
  await show(first, second);
  await act(() => design.chooseScope('matches'));
  await act(() => design.wearScene('frost'));
  await arrive({ matches: { 501: { preset: 'gold' } } });
  expect(design.style.preset).toBe('frost');
  // The match on the card has ended.
  await show(second);
  await act(() => design.save());
  const seen = expect.objectContaining({ preset: 'gold' });
  expect(set).toHaveBeenCalledWith('matches', '501', design.style, 'Lina', seen);
  expect(design).toMatchObject({ isDirty: false, isStored: true });
  await arrive({ matches: { 501: design.style } });
  expect(design.answer?.text).toBe('✓ Saved for this match only');
});

test('another scene keeps strength and border, and brings its own effects', async () => {
  const { show } = open();
  await show(first);
  await act(() => design.wearScene('storm'));
  await act(() => design.change({ intensity: 3, border: 'pulse' }));
  await act(() => design.wearScene('neon'));
  const off = { bolt: false, sparks: false, flash: false, lock: false };
  expect(design.style).toMatchObject({ intensity: 3, border: 'pulse', edge: true, ...off });
});

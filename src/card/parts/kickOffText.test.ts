// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import type { Match } from '../../domain/match/match';

const START = Date.parse('2026-03-01T12:00:00Z');
const MATCHES = [1, 2, 2, 3].map(
  hours => ({ utcDate: new Date(START + hours * 3_600_000).toISOString() }) as Match,
);

/** Opens the page again on the same device. */
const visit = async () => {
  vi.resetModules();
  const { firstPictureStands } = await import('../../core/loading/firstPicture');
  const { expectAnswer } = await import('../../core/line/line');
  return { ...(await import('./kickOffText')), firstPictureStands, expectAnswer };
};

test('after a visit that ends before anything was answered, the next one writes no date itself', async () => {
  const first = await visit();
  void first.expectAnswer(new Promise(() => {}));
  const text = first.kickOffText(MATCHES[0]!);
  const kept = first.keepKickOffs(MATCHES, () => START);
  first.firstPictureStands();
  await kept;

  const dates = vi.spyOn(Intl, 'DateTimeFormat');
  const second = await visit();
  expect(second.kickOffText(MATCHES[0]!)).toBe(text);
  second.kickOffText(MATCHES[3]!);
  expect(dates).not.toHaveBeenCalled();
});

// @vitest-environment happy-dom
import { render } from 'preact';
import { expect, test, vi } from 'vitest';
import type { MatchVideo } from '../../providers/matchVideos';
import { arsenalChelsea, marksOf } from '../match.fixture';
import { buildMatchTimeline } from '../timeline';
import { Replay } from './Replay';

// Both rows use the same scorer and the same clip, so the kind of the chosen entry alone decides
// whether the video button appears.
test.each([
  ['goal', true],
  ['red', false],
])('the real goal of a scorer is offered with their %s: %s', async (kind, isOffered) => {
  const match = arsenalChelsea();
  const marks = marksOf('goal home 3 Saka', 'red home 30 Saka');
  const item = buildMatchTimeline(match, marks).find(entry => entry.kind === kind)!;
  const clips = [{ title: 'Saka scores', kind: 'goal' } as MatchVideo];
  const page = document.createElement('div');
  render(
    <Replay match={match} clips={clips} item={item} isTakenBack={false} onClose={() => {}} />,
    page,
  );
  // The player module arrives through a dynamic import, so its buttons are absent right after the
  // render and the check has to wait for them.
  await vi.waitFor(() => expect(page.textContent).toContain('✕ Close'));
  expect(page.textContent!.includes('Watch the real goal')).toBe(isOffered);
  render(null, page);
});

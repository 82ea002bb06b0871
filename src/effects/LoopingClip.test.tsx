// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, expect, test, vi } from 'vitest';
import { refreshGraphics } from './graphics';
import { LoopingClip } from './LoopingClip';

afterEach(() => {
  render(null, document.body);
  refreshGraphics();
});

test('a clip plays by itself, but not for whoever wants less motion', () => {
  refreshGraphics({ reducedMotion: true });
  act(() => render(<LoopingClip src="derby.mp4" />, document.body));
  const clip = document.querySelector('video')!;
  expect(clip.autoplay).toBe(false);

  const play = vi.spyOn(clip, 'play').mockResolvedValue();
  const pause = vi.spyOn(clip, 'pause').mockReturnValue();
  refreshGraphics({ reducedMotion: false });
  expect(play).toHaveBeenCalledOnce();
  refreshGraphics({ reducedMotion: true });
  expect(pause).toHaveBeenCalledOnce();
});

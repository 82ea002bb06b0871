// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { expect, test, vi } from 'vitest';
import { VideoPlayer } from './VideoPlayer';

const SITE = 'https://www.youtube-nocookie.com';

test('only the embedded player itself can say that a video is blocked', () => {
  const frame = {} as Window;
  vi.spyOn(HTMLIFrameElement.prototype, 'contentWindow', 'get').mockReturnValue(frame);
  const say = (info: number, origin = SITE, source = frame): void => {
    const data = JSON.stringify({ event: 'onError', info });
    window.dispatchEvent(new MessageEvent('message', { data, origin, source }));
  };
  const onFail = vi.fn();
  // Outside of the document, so that the frame loads nothing.
  const root = document.createElement('div');
  const src = { kind: 'youtube', id: 'abcdefghijk' } as const;
  act(() => render(<VideoPlayer src={src} title="Lens v Lille" onFail={onFail} />, root));
  expect(root.querySelector('iframe')!.getAttribute('src')).toBe(
    `${SITE}/embed/abcdefghijk?autoplay=1&rel=0&playsinline=1&enablejsapi=1`,
  );
  say(2);
  say(150, 'https://notyoutube.com');
  say(150, SITE, window);
  expect(onFail).not.toHaveBeenCalled();
  say(150);
  expect(onFail).toHaveBeenCalledExactlyOnceWith(150);

  act(() => render(null, root));
  say(150);
  expect(onFail).toHaveBeenCalledOnce();
});

// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { expect, test } from 'vitest';
import { VideoCard } from './VideoCard';

test('a video that starts ends the one that plays', async () => {
  const video = (id: string) => ({ id, title: id, url: 'https://videos.example' });
  // Outside of the document, so that the frames load nothing.
  const root = document.createElement('div');
  act(() =>
    render(
      <>
        <VideoCard v={video('first')} />
        <VideoCard v={video('second')} />
      </>,
      root,
    ),
  );
  const start = (id: string): Promise<void> =>
    act(async () => root.querySelector<HTMLElement>(`[aria-label="Play ${id}"]`)!.click());
  const playing = () => [...root.querySelectorAll('iframe')].map(({ title }) => title);
  await start('first');
  expect(playing()).toEqual(['first']);
  await start('second');
  expect(playing()).toEqual(['second']);
  act(() => render(null, root));
});

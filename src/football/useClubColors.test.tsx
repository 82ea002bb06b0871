// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { expect, test, vi } from 'vitest';
import { followLine } from '../core/line/line';
import { useClubColor } from './useClubColors';

vi.mock('./crestPixels', () => ({ crestColors: () => ['#aa0000', '#00aa00'] }));

test('a crest that was lost with the line gives its colour once the line is back', async () => {
  let tell!: (connected: boolean) => void;
  followLine(watch => {
    tell = watch;
  });
  let isThere = false;
  const decode = vi.fn(async () => {
    if (!isThere) throw new Error('offline');
  });
  vi.stubGlobal(
    'Image',
    class extends Image {
      override decode = decode;
    },
  );
  const context = { drawImage: () => {}, getImageData: () => ({ data: [] }) };
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue(context as never);

  const seen: string[] = [];
  const Page = () => {
    const color = useClubColor({ id: 57, crest: 'https://example.org/57.png' });
    if (color !== seen.at(-1)) seen.push(color);
    return null;
  };
  await act(() => render(<Page />, document.createElement('div')));
  // First the colour of nobody, then one made from the club's id.
  await expect.poll(() => seen.length).toBe(2);
  isThere = true;
  tell(true);
  await expect.poll(() => seen.length).toBe(3);
  expect(seen[2]).toBe('#aa0000');
  expect(decode).toHaveBeenCalledTimes(2);
});

/*
 * Checks where `cropGeometry` puts a picture in the frame, and that `moveCrop` keeps the held
 * pixel under the fingers. The second test uses the first function to translate points of the
 * frame back into pixels of the picture.
 */
import { expect, test } from 'vitest';
import { cropGeometry, moveCrop, STUDIO_FRAME, WHOLE } from './crop';

/** Source x, y, width, height, then where they go. */
test.each([
  ['fills the frame', [720, 900, 1, 0, 0], [0, 0, 720, 900, 0, 0, 360, 450]],
  ['leaves margins when zoomed out', [720, 900, 0.5, 0, 0], [0, 0, 720, 900, 90, 112.5, 180, 225]],
  ['shows its right edge in the middle', [1000, 500, 1, 1, 0], [800, 0, 200, 500, 0, 0, 180, 450]],
  ['takes no zoom for 1', [720, 900, 0, 0, 0], [0, 0, 720, 900, 0, 0, 360, 450]],
])('the picture %s', (_, [iw, ih, zoom, offX, offY], parts) => {
  const layout = { iw: iw!, ih: ih!, zoom: zoom!, offX: offX!, offY: offY! };
  // For 1000 by 500 the cover scale is 0.9, so the frame spans 400 source pixels. Offset 1 centres
  // it on x = 1000: it starts at 800, only 200 pixels remain, and they are drawn 180 wide.
  const { sx, sy, sw, sh, dx, dy, dw, dh } = cropGeometry(layout)!;
  expect([sx, sy, sw, sh, dx, dy, dw, dh]).toEqual(parts);
});

test('what lies under the fingers stays there while they move and spread', () => {
  const picture = { width: 1200, height: 900 };
  /** The pixel of the picture that a point of the frame shows. */
  const under = (crop: typeof WHOLE, x: number, y: number) => {
    const { sx, sy, sw, sh, dx, dy, dw, dh } = cropGeometry({ iw: 1200, ih: 900, ...crop })!;
    return [sx + ((x - dx) / dw) * sw, sy + ((y - dy) / dh) * sh];
  };
  // The zoom and offsets stay within their limits throughout; a clamped value would let the
  // picture slip from under the fingers.
  const start = { ...WHOLE, zoom: 1.3, offX: 0.2 };
  const moved = moveCrop(start, picture, STUDIO_FRAME, {
    from: { x: 100, y: 200 },
    to: { x: 140, y: 170 },
    growth: 1.5,
  });
  const [x, y] = under(start, 100, 200);
  expect(moved.zoom).toBeCloseTo(1.95);
  expect(under(moved, 140, 170)).toEqual([expect.closeTo(x!), expect.closeTo(y!)]);
});

// @vitest-environment happy-dom
import { render } from 'preact';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { CutoutImage } from './CutoutImage';
import { cutoutPicture, cutoutStats, workingSize } from './cutOut';

test.each([
  [50, 50, 150, 150],
  [100, 200, 200, 400],
  [600, 300, 600, 300],
  [1440, 900, 720, 450],
])('%i × %i is cut at %i × %i', (width, height, ...size) => {
  expect(workingSize(width, height)).toEqual(size);
});

/** Pictures by name: how many of their ten pixels are white backdrop; "broken" doesn't load. */
const loads: string[] = [];
class TestImage {
  naturalWidth = 400;
  naturalHeight = 400;
  onload?: () => void;
  onerror?: () => void;
  set src(url: string) {
    loads.push(url);
    setTimeout(() => (url.includes('broken') ? this.onerror?.() : this.onload?.()));
  }
}

beforeEach(() => {
  loads.length = 0;
  let link = 0;
  let white = 0;
  vi.stubGlobal('Image', TestImage);
  vi.stubGlobal('URL', { createObjectURL: () => `blob:${++link}` });
  vi.spyOn(HTMLCanvasElement.prototype, 'toBlob').mockImplementation(done => done(new Blob()));
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockImplementation(
    () =>
      ({
        drawImage: () => {
          white = loads.at(-1)!.includes('studio') ? 200 : 0;
        },
        getImageData: (_x: number, _y: number, width: number, height: number) => ({
          data: new Uint8ClampedArray(width * height * 4).map((_, byte) =>
            byte % 4 === 3 || byte / 4 < white * width ? 255 : 30,
          ),
        }),
        putImageData() {},
      }) as unknown as GPUCanvasContext,
  );
});
afterEach(() => {
  render(null, document.body);
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

test('each picture is cut once, and each outcome counted', async () => {
  const both = await Promise.all([cutoutPicture('studio'), cutoutPicture('studio')]);
  expect(both).toEqual(['blob:1', 'blob:1']);
  expect(await cutoutPicture('stadium')).toBeNull();
  expect(await cutoutPicture('broken')).toBeNull();
  expect(await cutoutPicture('broken')).toBeNull();
  expect(loads).toEqual(['studio', 'stadium', 'broken']);
  expect(cutoutStats()).toEqual({ ok: 1, plain: 1, blocked: 1 });
});

test('shows the cut-out, what is pending before it, and the fallback where there is none', async () => {
  const show = (src: string) =>
    render(<CutoutImage src={src} pending="…" fallback="crest" />, document.body);
  show('studio-2');
  expect(document.body.textContent).toBe('…');
  await vi.waitFor(() => expect(document.querySelector('img')?.src).toMatch(/^blob:/));
  show('broken-2');
  expect(document.body.textContent).toBe('…');
  await vi.waitFor(() => expect(document.body.textContent).toBe('crest'));
});

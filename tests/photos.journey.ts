import { mkdtemp, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { basename, join } from 'node:path';
import { deflateSync } from 'node:zlib';
import preact from '@preact/preset-vite';
import type { Page } from 'playwright-core';
import { build } from 'vite';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { rolePath } from '../src/domain/people/roles';
import { PASSWORD, startApp, type TestApp } from './support/app';
import { tapTwice } from './support/tapTwice';
import { KEEPS_RED } from './support/tinyModel';

const STAGE = join(import.meta.dirname, 'support/photoStage');
const RUNTIME = join(import.meta.dirname, '../node_modules/onnxruntime-web/dist');

let app: TestApp;
let pageFolder: string;
let photos: Record<'white' | 'busy' | 'large' | 'heic' | 'tiff', ChosenFile>;

interface ChosenFile {
  name: string;
  mimeType: string;
  buffer: Buffer;
}

/** A player in red in front of a white wall, or on grass. */
const drawPlayer = async (page: Page, width: number, height: number, ground: string) => {
  const drawn = await page.evaluate(
    async ([w, h, color]) => {
      const canvas = new OffscreenCanvas(w, h);
      const context = canvas.getContext('2d')!;
      context.scale(w / 4, h / 5);
      context.fillStyle = color;
      context.fillRect(0, 0, 4, 5);
      context.fillStyle = '#fff';
      if (color !== '#fff') context.fillRect(0, 0, 2, 1);
      context.fillStyle = '#c8102e';
      context.fillRect(1, 1.5, 2, 3.5);
      const blob = await canvas.convertToBlob({ type: 'image/jpeg' });
      return [...new Uint8Array(await blob.arrayBuffer())];
    },
    [width, height, ground] as const,
  );
  return { name: 'player.jpg', mimeType: 'image/jpeg', buffer: Buffer.from(drawn) };
};

/** A compressed scan that was stored on its side: upright, it is 200 wide and 300 high. */
const drawTiff = (): Buffer => {
  const [width, height] = [300, 200];
  const pixels = deflateSync(Buffer.alloc(width * height * 3, 0x40));
  const short = 3;
  const long = 4;
  const HEAD = 8;
  const tags = [
    [256, short, width],
    [257, short, height],
    [258, short, 8],
    [259, short, 8], // compressed as in a ZIP file
    [262, short, 2],
    [273, long, HEAD],
    [274, short, 6], // its first row is the right side
    [277, short, 3],
    [278, short, height],
    [279, long, pixels.length],
  ] as const;
  const list = Buffer.alloc(2 + tags.length * 12 + 4);
  list.writeUInt16LE(tags.length);
  for (const [place, [tag, kind, value]] of tags.entries()) {
    const at = 2 + place * 12;
    list.writeUInt16LE(tag, at);
    list.writeUInt16LE(kind, at + 2);
    list.writeUInt32LE(1, at + 4);
    list.writeUInt32LE(value, at + 8);
  }
  const head = Buffer.from('II*\0\0\0\0\0', 'latin1');
  head.writeUInt32LE(HEAD + pixels.length, 4);
  return Buffer.concat([head, pixels, list]);
};

beforeAll(async () => {
  pageFolder = await mkdtemp(join(tmpdir(), 'trovalo-photos-'));
  await build({
    configFile: false,
    root: STAGE,
    logLevel: 'error',
    plugins: [preact()],
    build: { target: 'es2022', outDir: pageFolder, emptyOutDir: true },
  });
  app = await startApp({ pageFolder, startAt: Date.now() });
  const page = await app.open('/');
  const heic = await readFile(join(STAGE, 'player.heic'));
  photos = {
    white: await drawPlayer(page, 800, 1000, '#fff'),
    busy: await drawPlayer(page, 800, 1000, '#2f8f3f'),
    large: await drawPlayer(page, 6048, 8064, '#2f8f3f'),
    heic: { name: 'IMG_0001.HEIC', mimeType: '', buffer: heic },
    tiff: { name: 'scan.tif', mimeType: 'image/tiff', buffer: drawTiff() },
  };
  await page.context().close();
});
afterAll(async () => {
  await app.end();
  await rm(pageFolder, { recursive: true, force: true });
});

const press = (page: Page, name: string): Promise<void> =>
  page.getByRole('button', { name, exact: true }).click();

const choose = async (page: Page, photo: ChosenFile): Promise<void> =>
  page.getByLabel('Picture', { exact: true }).setInputFiles(photo);

/** Shares of the canvas from its top left corner -> red, green, blue and alpha there. */
const pixelAt = (page: Page, x: number, y: number): Promise<number[]> =>
  page.getByLabel('Photo preview').evaluate(
    (canvas, [right, down]) => {
      const { width, height } = canvas as HTMLCanvasElement;
      const context = (canvas as HTMLCanvasElement).getContext('2d')!;
      return [...context.getImageData(width * right, height * down, 1, 1).data];
    },
    [x, y] as const,
  );

const savedPicture = async (page: Page) => {
  const saved = page.getByAltText('Saved');
  await saved.waitFor();
  return saved.evaluate(async image => {
    const picture = image as HTMLImageElement;
    await picture.decode();
    return [picture.src.split(';')[0], picture.naturalWidth, picture.naturalHeight];
  });
};

const drag = async (page: Page, from: [number, number], to: [number, number]): Promise<void> => {
  const { x, y, width, height } = (await page.getByLabel('Photo preview').boundingBox())!;
  await page.mouse.move(x + width * from[0], y + height * from[1]);
  await page.mouse.down();
  await page.mouse.move(x + width * to[0], y + height * to[1]);
  await page.mouse.up();
};

test.each(['heic', 'tiff', 'large'] as const)(
  'a %s photo becomes a picture for everybody',
  async kind => {
    const page = await app.open('/');
    await choose(page, photos[kind]);
    await press(page, 'Next: remove background');
    await press(page, 'Save for everybody');
    expect(await savedPicture(page)).toEqual(['data:image/webp', 360, 450]);
  },
);

test('a scan that lies on its side is turned upright', async () => {
  const page = await app.open('/?review');
  await choose(page, photos.tiff);
  await press(page, 'Save as is');
  expect(await savedPicture(page)).toEqual(['data:image/webp', 200, 300]);
});

test('a drawing is sharp at any size, and one with HTML inside is refused in plain words', async () => {
  const page = await app.open('/');
  const drawing = (inside: string): ChosenFile => ({
    name: 'logo.svg',
    mimeType: 'image/svg+xml',
    buffer: Buffer.from(
      `<svg xmlns="http://www.w3.org/2000/svg" width="8" height="10">${inside}</svg>`,
    ),
  });
  await choose(page, drawing('<path d="M0 0h4v10h-4z"/>'));
  await page.getByLabel('Photo preview').waitFor();
  const edge = await Promise.all([0.49, 0.51].map(async x => (await pixelAt(page, x, 0.5))[3]));
  expect(edge).toEqual([255, 0]);
  await press(page, 'Close');
  await choose(
    page,
    drawing(
      '<foreignObject width="8" height="9"><p xmlns="http://www.w3.org/1999/xhtml">A</p></foreignObject>',
    ),
  );
  await page.getByText('This browser could not open that picture.').waitFor();
});

test('a double tap on "Next" does not save what comes next', async () => {
  const page = await app.open('/', { hasTouch: true });
  await choose(page, photos.busy);
  await page.clock.install();
  await tapTwice(page.getByRole('button', { name: 'Next: remove background' }), { part: 0.75 });
  await press(page, 'Back to crop');
  expect(await page.getByAltText('Saved').count()).toBe(0);
});

test('a browser that can’t write WebP saves one all the same', async () => {
  const page = await app.open('/?review');
  await page.evaluate(() => {
    const { toDataURL } = HTMLCanvasElement.prototype;
    HTMLCanvasElement.prototype.toDataURL = function () {
      return toDataURL.call(this, 'image/png');
    };
  });
  await choose(page, photos.busy);
  await press(page, 'Save as is');
  expect(await savedPicture(page)).toEqual(['data:image/webp', 288, 360]);
});

test('without a network the brush still works, and no slip loses what was painted', async () => {
  const page = await app.open('/');
  await page.context().route(/^https:/, route => route.abort());
  await choose(page, photos.busy);
  await page.getByLabel('Zoom').fill('2');
  await page.keyboard.press('Escape');
  await press(page, 'Keep editing');
  await press(page, 'Reset');
  await press(page, 'Next: remove background');
  await press(page, 'AI remove background');
  await page.getByText('The AI cut-out could not run here').waitFor();
  expect(await page.getByRole('button', { name: 'Undo' }).isDisabled()).toBe(true);

  // One fast move: the middle of the way is painted too.
  await drag(page, [0.1, 0.3], [0.1, 0.9]);
  expect((await pixelAt(page, 0.1, 0.6))[3]).toBe(0);
  await drag(page, [0.9, 0.3], [0.9, 0.9]);
  for (const slip of [
    () => page.goBack(),
    () => page.evaluate("location.hash = '#/elsewhere'"),
    () => page.keyboard.press('Escape'),
    () => press(page, 'Back to crop'),
    () => press(page, 'Start over'),
  ]) {
    // No person is as quick as this: the browser may still be on its way back to the studio.
    await expect.poll(() => page.evaluate('history.state?.level?.windows')).toBe(1);
    await slip();
    await press(page, 'Keep editing');
    expect((await pixelAt(page, 0.1, 0.6))[3]).toBe(0);
  }
  for (const _ of ['second', 'first']) await press(page, 'Undo');
  expect((await pixelAt(page, 0.1, 0.6))[3]).toBe(255);
  // With nothing to lose, nobody is asked.
  await page.keyboard.press('Escape');
  await page.getByLabel('Photo preview').waitFor({ state: 'detached' });
});

test('the model finds the player, and takes no strokes while it looks', async () => {
  const page = await app.open('/');
  let answerHub = (): void => {};
  const isAsked = new Promise<void>(asked => {
    void page.context().route(/^https:/, async route => {
      const address = route.request().url();
      const headers = { 'Access-Control-Allow-Origin': '*' };
      if (address.includes('onnxruntime-web')) {
        const contentType = address.endsWith('.mjs') ? 'text/javascript' : 'application/wasm';
        return route.fulfill({ path: join(RUNTIME, basename(address)), headers, contentType });
      }
      await new Promise<void>(answer => {
        answerHub = answer;
        asked();
      });
      return route.fulfill({ body: KEEPS_RED, headers });
    });
  });
  await choose(page, photos.busy);
  await press(page, 'Next: remove background');
  await press(page, 'AI remove background');
  await isAsked;
  await drag(page, [0.5, 0.5], [0.5, 0.9]);
  for (const name of ['Undo', 'Start over', 'Back to crop']) {
    expect(await page.getByRole('button', { name }).isDisabled(), name).toBe(true);
  }
  answerHub();
  await page.getByText(/^AI removed \d+% of the picture/).waitFor();
  expect((await pixelAt(page, 0.1, 0.6))[3]).toBe(0);
  expect((await pixelAt(page, 0.5, 0.7))[3]).toBe(255);
  await press(page, 'Undo');
  expect((await pixelAt(page, 0.1, 0.6))[3]).toBe(255);
});

test('an automatic cut can be taken back, and goes on in the studio', async () => {
  const page = await app.open('/?review&cut');
  await choose(page, photos.white);
  const news = page.getByText('Background removed automatically.');
  await news.waitFor();
  await press(page, 'Open in studio');
  await press(page, 'Next: remove background');
  await news.waitFor();
  expect((await pixelAt(page, 0.1, 0.5))[3]).toBe(0);
  await press(page, 'Undo');
  expect((await pixelAt(page, 0.1, 0.5))[3]).toBe(255);
  await press(page, 'Close');

  await press(page, 'Undo');
  await page.getByText('This picture has a white background').waitFor();
  expect(await news.count()).toBe(0);
});

test('a picture comes back turned from the online editor', async () => {
  const page = await app.open('/?review');
  await choose(page, photos.heic);
  await press(page, 'Edit in Light Table');
  await page.getByText('Edit the picture, then press Finish.').waitFor();
  await page.frameLocator('iframe').getByRole('button', { name: 'Turn' }).click();
  await press(page, 'Finish');
  await press(page, 'Save as is');
  expect(await savedPicture(page)).toEqual(['data:image/webp', 160, 120]);
});

test('an iPhone photo is uploaded as JPEG, and people who may not upload are told so', async () => {
  await app.game.accounts.ensure('Wafaa', { password: PASSWORD });
  const page = await app.open('/?upload=photo');
  const signIn = () => page.evaluate(`signIn('Wafaa', '${PASSWORD}')`);
  await signIn();
  await choose(page, photos.heic);
  expect(await page.getByRole('alert').textContent()).toBe('You are not allowed to do this.');

  await app.game.database.write(`${rolePath('photo')}/Wafaa`, 'Wafaa');
  await signIn();
  await choose(page, photos.heic);
  expect(await savedPicture(page)).toEqual([expect.stringMatching(/\/blob\/.+\.jpg$/), 120, 160]);
});

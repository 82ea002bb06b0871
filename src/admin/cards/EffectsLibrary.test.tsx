// @vitest-environment happy-dom
import { render } from 'preact';
import { afterEach, expect, test, vi } from 'vitest';
import type { Services } from '../../core/services';
import { createFxAssetStore } from '../../core/stores/fxAssetStore';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { uploadBigFile } from '../../photos/bigUpload';
import { EffectsLibrary } from './EffectsLibrary';

vi.mock('../../photos/bigUpload', () => ({ uploadBigFile: vi.fn() }));
afterEach(() => render(null, document.body));

const LAYER = { url: 'https://files.example/rays.png', kind: 'image', name: 'Rays' } as const;
const field = (label: string): HTMLInputElement =>
  document.querySelector(`[aria-label="${label}"]`)!;
const fire = (target: HTMLElement, type: string) =>
  target.dispatchEvent(new Event(type, { bubbles: true }));

const open = async () => {
  const db = createMemoryAdapter();
  const fxAssets = createFxAssetStore(db);
  await fxAssets.set('layer1', { ...LAYER, blend: 'screen', opacity: 0.5, when: 'lock' });
  db.writes.length = 0;
  render(
    <EffectsLibrary services={{ fxAssets } as unknown as Services} name="Lina" />,
    document.body,
  );
  await vi.waitFor(() => expect(field('Strength of layer 1').value).toBe('0.5'));
  return { db, stored: async () => (await fxAssets.fetchAll()).layer1 };
};

test('one drag of the slider is one write', async () => {
  const { db, stored } = await open();
  const slider = field('Strength of layer 1');
  for (const value of ['0.55', '0.6', '0.65']) {
    slider.value = value;
    fire(slider, 'input');
  }
  fire(slider, 'change');
  await vi.waitFor(async () => expect((await stored())?.opacity).toBe(0.65));
  expect(db.writes).toHaveLength(1);
});

test('what is set during an upload applies to the new file', async () => {
  const { stored } = await open();
  let arrive: (link: string) => void = () => {};
  vi.mocked(uploadBigFile).mockReturnValue(
    new Promise(done => {
      arrive = done;
    }),
  );
  const file = new File([], 'fire.mp4', { type: 'video/mp4' });
  Object.defineProperty(field('Upload for layer1'), 'files', { value: [file] });
  fire(field('Upload for layer1'), 'change');
  field('Blend for layer 1').value = 'lighten';
  fire(field('Blend for layer 1'), 'change');
  await vi.waitFor(async () => expect((await stored())?.blend).toBe('lighten'));
  arrive('https://files.example/fire.mp4');
  await vi.waitFor(async () => expect((await stored())?.name).toBe('fire.mp4'));
  expect(await stored()).toMatchObject({ kind: 'video', blend: 'lighten', opacity: 0.5 });
});

// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, expect, test, vi } from 'vitest';
import type { Services } from '../../core/services';
import { createRivalryMediaStore } from '../../core/stores/rivalryMediaStore';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import AdminRivalries from './AdminRivalries';

// Without an observer, everything counts as on the screen.
vi.hoisted(() => Object.assign(globalThis, { IntersectionObserver: undefined }));
afterEach(() => render(null, document.body));

const MOVING_WEBP = 'RIFF\0\0\0\0WEBPVP8X\x0a\0\0\0\x02';
const fileOf = (head: string, bytes = head.length): File =>
  new File([Uint8Array.from(head, letter => letter.charCodeAt(0)), new Uint8Array(bytes)], 'derby');

const card = (name: string): HTMLElement =>
  document.querySelector<HTMLElement>(`[aria-label="${name}"]`)!;
const linkBox = (name: string): HTMLInputElement =>
  document.querySelector(`[aria-label="${name} picture link"]`)!;
const status = (): string | undefined =>
  document.querySelector('[role=status] > span')?.textContent ?? undefined;

const choose = (name: string, file: File): void => {
  const input = card(name).querySelector<HTMLInputElement>('input[type=file]')!;
  Object.defineProperty(input, 'files', { value: [file], configurable: true });
  input.dispatchEvent(new Event('change', { bubbles: true }));
};
const sendLink = async (name: string, link: string): Promise<void> => {
  const box = linkBox(name);
  await act(() => {
    box.value = link;
    box.dispatchEvent(new Event('input', { bubbles: true }));
  });
  box.form!.requestSubmit();
};

const open = async (upload = vi.fn()) => {
  const db = createMemoryAdapter();
  const rivalryMedia = createRivalryMediaStore(db);
  for (const key of ['madrid-derby', 'cairo-derby']) {
    await rivalryMedia.setBlob(key, 'data:image/gif;base64,AAAA', 'Karim');
  }
  db.reads.length = 0;
  const services = { rivalryMedia } as unknown as Services;
  render(<AdminRivalries services={services} name="Karim" upload={upload} />, document.body);
  await vi.waitFor(() => expect(document.querySelectorAll('img')).toHaveLength(2));
  return { db, rivalryMedia };
};

test('saving one rivalry doesn’t read the others’ pictures', async () => {
  const { db } = await open();
  db.reads.length = 0;
  choose('Madrid Derby', fileOf('GIF89a'));
  await vi.waitFor(() => expect(status()).toBe('Saved.'));
  const pictures = () => db.reads.filter(path => path.includes('rivalryblobs'));
  await vi.waitFor(() => expect(pictures()).toEqual(['app_data/rivalryblobs/madrid-derby']));
});

test('a refused link stays in its box, a stored one is cleared', async () => {
  const { rivalryMedia } = await open();
  await sendLink('El Clásico', 'ftp://clips.example/1.mp4');
  await vi.waitFor(() => expect(status()).toBe('Not saved: The link must start with https://'));
  expect(linkBox('El Clásico').value).toBe('ftp://clips.example/1.mp4');
  await sendLink('El Clásico', ' https://clips.example/1.mp4 ');
  await vi.waitFor(() => expect(linkBox('El Clásico').value).toBe(''));
  const index = await rivalryMedia.fetchIndex();
  expect(index['el-clasico']?.url).toBe('https://clips.example/1.mp4');
});

test('a large moving WebP goes to the big store; only its own card waits for it', async () => {
  const upload = vi.fn(() => new Promise<string>(() => {}));
  await open(upload);
  choose('El Clásico', fileOf(MOVING_WEBP, 180_000));
  await vi.waitFor(() => expect(upload).toHaveBeenCalledWith(expect.any(File), 'rivalry'));
  choose('Madrid Derby', fileOf('GIF89a'));
  await vi.waitFor(() => expect(status()).toBe('Saved.'));
  const isDisabled = (name: string) => card(name).querySelector('button')!.disabled;
  expect(['El Clásico', 'Madrid Derby'].map(isDisabled)).toEqual([true, false]);
});

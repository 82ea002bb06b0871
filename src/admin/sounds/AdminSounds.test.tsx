// @vitest-environment happy-dom
import { render } from 'preact';
import { afterEach, expect, test, vi } from 'vitest';
import type { Services } from '../../core/services';
import type { DecodedSound } from '../../effects/sound/decodeFile';
import AdminSounds from './AdminSounds';

afterEach(() => render(null, document.body));

const RATE = 16_000;
const tone = (seconds: number, loudness = 0.5): DecodedSound => ({
  mono: Float32Array.from({ length: seconds * RATE }, (_, at) => loudness * Math.sin(at / 5)),
  rate: RATE,
});

const buttonOf = (slot: string, text: string): HTMLButtonElement =>
  [...document.querySelectorAll<HTMLButtonElement>(`[aria-label="${slot}"] button`)].find(
    button => button.textContent === text,
  )!;
const choose = (slot: string, name: string): void => {
  const input = document.querySelector<HTMLInputElement>(`[aria-label="Upload ${slot} sound"]`)!;
  Object.defineProperty(input, 'files', { value: [new File([], name)], configurable: true });
  input.dispatchEvent(new Event('change', { bubbles: true }));
};
const editedSlot = (): string | null | undefined =>
  document.querySelector('fieldset')?.closest('article')?.getAttribute('aria-label');
const isShown = (text: string): void => expect(document.body.textContent).toContain(text);

/** A page on which the test decides when a file is read and a save is done. */
const open = () => {
  const files = new Map<string, (sound: DecodedSound) => void>();
  const decode = (file: Blob) =>
    new Promise<DecodedSound>(done => files.set((file as File).name, done));
  let finishSave = (): void => {};
  const sounds = {
    fetchMeta: vi.fn(async () => ({})),
    save: vi.fn(
      () =>
        new Promise<void>(done => {
          finishSave = done;
        }),
    ),
    reset: vi.fn(),
  };
  const services = { sounds } as unknown as Services;
  render(<AdminSounds services={services} decode={decode} />, document.body);
  const decoded = async (name: string, sound: DecodedSound): Promise<void> => {
    await vi.waitFor(() => expect(files.has(name)).toBe(true));
    files.get(name)!(sound);
  };
  return { sounds, decoded, finishSave: () => finishSave() };
};

test('a slow file does not take the place of one that was chosen later', async () => {
  const { decoded } = open();
  choose('Goal', 'slow.mp3');
  choose('Full-time whistle', 'quick.mp3');
  await decoded('quick.mp3', tone(2));
  await vi.waitFor(() => expect(editedSlot()).toBe('Full-time whistle'));
  await decoded('slow.mp3', tone(9));
  await vi.waitFor(() => isShown('The whole file is 2.0s.'));
  expect(editedSlot()).toBe('Full-time whistle');
});

test('a late save leaves the next sound alone, and counts as saved even if reading it again fails', async () => {
  const { sounds, decoded, finishSave } = open();
  choose('Goal', 'roar.mp3');
  await decoded('roar.mp3', tone(2));
  await vi.waitFor(() => expect(editedSlot()).toBe('Goal'));
  buttonOf('Goal', 'Save for everybody').click();
  await vi.waitFor(() => expect(sounds.save).toHaveBeenCalled());
  choose('Full-time whistle', 'pipe.mp3');
  await decoded('pipe.mp3', tone(2));
  await vi.waitFor(() => expect(editedSlot()).toBe('Full-time whistle'));
  sounds.fetchMeta.mockRejectedValue(new Error('No answer'));
  finishSave();
  await vi.waitFor(() => isShown('Saved. Everybody hears it from the next event.'));
  expect(editedSlot()).toBe('Full-time whistle');
});

test.each([
  ['The clip is too short', tone(0.05)],
  ['The clip is almost silent', tone(2, 0.01)],
])('%s', async (reason, sound) => {
  const { sounds, decoded } = open();
  choose('Goal', 'odd.mp3');
  await decoded('odd.mp3', sound);
  await vi.waitFor(() => expect(editedSlot()).toBe('Goal'));
  buttonOf('Goal', 'Save for everybody').click();
  await vi.waitFor(() => isShown(`Not saved: ${reason}`));
  expect(sounds.save).not.toHaveBeenCalled();
});

// @vitest-environment happy-dom
import { render } from 'preact';
import { afterEach, expect, test, vi } from 'vitest';
import type { Services } from '../../core/services';
import { createChannelFeeds } from '../../core/stores/channelFeeds';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { VideoChannelsCard } from './VideoChannelsCard';

afterEach(() => render(null, document.body));

const SOURCES = 'app_data/branding/videosources';
const url = (handle: string): string => `https://www.youtube.com/@${handle}`;

const open = async (handles: readonly string[]) => {
  const videosources = handles.map(handle => ({ url: url(handle), label: handle }));
  const db = createMemoryAdapter({ app_data: { branding: { videosources } } });
  const say = vi.fn();
  const matches = createChannelFeeds(db) as unknown as Services['matches'];
  render(<VideoChannelsCard {...{ matches, say }} />, document.body);
  const button = (text: string) =>
    [...document.querySelectorAll('button')].find(({ textContent }) => textContent === text)!;
  await vi.waitFor(() => expect(button('Add')).toBeTruthy());
  return { db, say, button };
};

test.each([
  ['@newChannel', 'Added. Its videos appear within the hour.', ''],
  ['@UEFA', 'This channel is in the list already.', '@UEFA'],
  ['@x', 'Paste a YouTube channel link, an @name, or a channel id (UC…).', '@x'],
])('adding %s says "%s"; what was refused stays to be corrected', async (typed, answer, left) => {
  const { say, button } = await open(['UEFA', 'LaLiga']);
  const field = document.querySelector<HTMLInputElement>('[aria-label="Channel link or @name"]')!;
  field.value = typed;
  field.dispatchEvent(new Event('input', { bubbles: true }));
  // Lets the form take in what was typed.
  await new Promise(resolve => setTimeout(resolve));
  button('Add').click();
  await vi.waitFor(() => expect(say.mock.lastCall?.[0]).toBe(answer));
  await vi.waitFor(() => expect(field.value).toBe(left));
});

test('two channels removed one right after the other are both gone', async () => {
  const { db } = await open(['UEFA', 'LaLiga', 'SerieA']);
  const rows = document.querySelectorAll<HTMLElement>('[aria-label^="Remove "]');
  rows[0]!.click();
  rows[1]!.click();
  await vi.waitFor(async () => expect(await db.get(SOURCES)).toHaveLength(1));
});

test('what another page has changed since this one opened is kept', async () => {
  const { db, say, button } = await open(['UEFA', 'LaLiga']);
  await db.set(SOURCES, [{ url: url('UEFA') }, { url: url('SerieA') }]);
  document.querySelector<HTMLElement>('[aria-label^="Remove "]')!.click();
  await vi.waitFor(() => expect(say.mock.lastCall?.[0]).toBe('Removed.'));
  expect(await db.get(SOURCES)).toMatchObject([{ url: url('SerieA') }]);
  await vi.waitFor(() => expect(document.body.textContent).toContain('SerieA'));
  expect(button('Add')).toBeTruthy();
});

test('once the last channel is removed, the starting list is back, and the page says so', async () => {
  const { db, say, button } = await open(['UEFA']);
  button('Remove').click();
  await vi.waitFor(() => expect(say.mock.lastCall?.[0]).toContain('the starting list is back'));
  expect(await db.get(SOURCES)).toBeNull();
  await vi.waitFor(() => expect(document.body.textContent).toContain('DAZN Football'));
});

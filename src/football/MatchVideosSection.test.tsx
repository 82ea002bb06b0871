// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, expect, test, vi } from 'vitest';
import { MATCH_VIDEOS_FULL, type MatchVideoLink } from '../domain/match/matchVideoLinks';
import type { MatchVideo } from '../providers/matchVideos';
import { MatchVideosSection } from './MatchVideosSection';

const video = (title: string, facts: Partial<MatchVideo> = {}): MatchVideo => ({
  key: title,
  title,
  kind: 'highlights',
  src: { kind: 'youtube', id: 'abcdefghijk' },
  thumb: null,
  ts: null,
  ...facts,
});

const repo = { addMatchVideo: vi.fn(async () => {}), removeMatchVideo: vi.fn(async () => {}) };
const reload = vi.fn();

afterEach(() => {
  act(() => render(null, document.body));
  localStorage.clear();
  vi.clearAllMocks();
});

const show = (props: { vids: MatchVideo[]; admin?: MatchVideoLink[]; isAdmin?: boolean }) =>
  act(() =>
    render(
      <MatchVideosSection match={{ id: 7 }} repo={repo} reload={reload} {...props} />,
      document.body,
    ),
  );
const buttons = () =>
  [...document.querySelectorAll('button')].map(
    button => button.getAttribute('aria-label') ?? button.textContent,
  );
const press = (name: string) =>
  act(async () => {
    const all = [...document.querySelectorAll('button')];
    all[buttons().indexOf(name)]!.click();
  });

test('videos show in the chosen language, the match before its goals', async () => {
  const vids = [
    video('Goal', { kind: 'goal', lang: 'en' }),
    video('English', { lang: 'en' }),
    video('Arabic', { lang: 'ar' }),
    video('Any'),
  ];
  show({ vids });
  const plays = () => buttons().filter(name => name?.startsWith('Play'));
  expect(buttons().slice(0, 3)).toEqual(['All languages', 'العربية', 'English']);
  expect(plays()).toEqual(['Play English', 'Play Arabic', 'Play Any', 'Play Goal']);
  await press('العربية');
  expect(plays()).toEqual(['Play Arabic', 'Play Any']);

  // Nothing in that language: the section is gone, except for people who could add something.
  show({ vids: [vids[1]!] });
  expect(document.body.textContent).toBe('');
  show({ vids: [vids[1]!], isAdmin: true });
  expect(document.body.textContent).toContain('No video found yet.');
});

const addLink = async (url: string): Promise<string> => {
  await act(() => {
    const input = document.querySelector('input')!;
    input.value = url;
    input.dispatchEvent(new Event('input', { bubbles: true }));
  });
  await act(async () => {
    document.querySelector('form')!.dispatchEvent(new Event('submit', { cancelable: true }));
  });
  return document.querySelector('[role=status]')!.textContent!;
};

test('moderators add links one by one, and read why one was not kept', async () => {
  const url = 'https://cdn.example/goal.mp4';
  show({ vids: [], isAdmin: true, admin: [{ url, kind: 'goal', title: 'Goal clip', ts: 1 }] });
  expect(await addLink('http://cdn.example/goal.mp4')).toContain('Paste a YouTube link');
  expect(repo.addMatchVideo).not.toHaveBeenCalled();

  expect(await addLink(` ${url} `)).toBe('Saved.');
  const stored = { url, kind: 'highlights', title: 'Match highlights', ts: expect.any(Number) };
  expect(repo.addMatchVideo).toHaveBeenCalledWith(7, stored);
  expect(reload).toHaveBeenCalledOnce();

  repo.addMatchVideo.mockRejectedValueOnce(new Error(MATCH_VIDEOS_FULL));
  expect(await addLink(url)).toBe(MATCH_VIDEOS_FULL);
  repo.addMatchVideo.mockRejectedValueOnce(new Error('PERMISSION_DENIED'));
  expect(await addLink(url)).toBe('Could not save (admin only).');
  expect(document.querySelector('input')!.value).toBe(url);

  await press(`remove ${url}`);
  expect(repo.removeMatchVideo).toHaveBeenCalledWith(7, url);
});

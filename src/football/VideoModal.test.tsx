// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterAll, afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { MatchVideo } from '../providers/matchVideos';
import { VideoModal } from './VideoModal';

const video = (title: string, facts: Partial<MatchVideo> = {}): MatchVideo => ({
  key: title,
  title,
  kind: 'highlights',
  src: { kind: 'youtube', id: 'abcdefghijk' },
  thumb: null,
  ts: null,
  ...facts,
});

let answer: () => Promise<{ status: number }>;
const check = vi.fn(() => answer());

let fail: ((code: number) => void) | undefined;
vi.mock('./video/VideoPlayer', () => ({
  VideoPlayer: ({ title, onFail }: { title: string; onFail: typeof fail }) => {
    fail = onFail;
    return <i class="player">{title}</i>;
  },
}));

beforeEach(() => {
  answer = async () => ({ status: 200 });
  vi.stubGlobal('fetch', check);
  check.mockClear();
});
afterEach(() => {
  act(() => render(null, document.body));
  vi.unstubAllGlobals();
});
// A closed window leaves the browser's history a moment later.
afterAll(() => new Promise(done => setTimeout(done, 50)));

const show = async (shown: MatchVideo | null, props = {}): Promise<string> => {
  await act(() =>
    render(<VideoModal video={shown} onClose={() => {}} {...props} />, document.body),
  );
  // The site's answer.
  await act(() => new Promise(done => setTimeout(done)));
  return document.querySelector('dialog')?.textContent ?? '';
};
const player = () => document.querySelector('.player');
const text = () => document.querySelector('dialog')!.textContent;

test('a channel that forbids it is not even asked', async () => {
  const shown = await show(video('Lens v Lille', { emb: false }));
  expect(shown).toContain('The channel has switched off playing this video outside YouTube.');
  expect(check).not.toHaveBeenCalled();
  expect(player()).toBeNull();
});

test.each([
  [401, false],
  [404, false],
  [500, true],
  [0, true], // no answer at all
])('the site answers %s: the player stays: %s', async (status, stays) => {
  answer = async () => {
    if (!status) throw new TypeError('Failed to fetch');
    return { status };
  };
  await show(video('Lens v Lille'));
  expect(Boolean(player())).toBe(stays);
});

test.each([
  [100, 404, 'This video is not available any more.'],
  [150, 401, 'The channel has switched off playing this video outside YouTube.'],
])('the player says %i before the site says %i', async (code, status, reason) => {
  let say = (_: { status: number }): void => {};
  answer = () =>
    new Promise(done => {
      say = done;
    });
  await show(video('Lens v Lille'));
  act(() => fail!(code));
  say({ status });
  await act(() => new Promise(done => setTimeout(done)));
  expect(text()).toContain(reason);
});

test('a player that gives up makes way for other videos of the match', async () => {
  const alts = ['One', 'Two', 'Three', 'Four'].map(title => video(title));
  alts[0]!.channel = 'Sky';
  const onPick = vi.fn();
  await show(video('Lens v Lille'), { alts, onPick });
  act(() => fail!(150));
  expect(text()).toContain('the channel or your country does not allow it');
  const others = [...document.querySelectorAll<HTMLElement>('dialog button')].slice(1);
  expect(others.map(button => button.textContent)).toEqual(['▶ Sky: One', '▶ Two', '▶ Three']);
  others[1]!.click();
  expect(onPick).toHaveBeenCalledWith(alts[1]);

  await show(alts[1]!, { alts, onPick });
  expect(player()).not.toBeNull();
  act(() => fail!(100));
  expect(text()).toContain('This video is not available any more.');
  expect(await show(null)).toBe('');
});

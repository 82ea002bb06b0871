// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, expect, test, vi } from 'vitest';
import type { SquadPlayer } from '../../domain/clubs/squads';
import { SquadView } from './SquadView';

const photo = (name: string) => `https://pictures.example/${name}.png`;
/**
 * One player for each of three lines. Only the first two have a picture, and Havertz has no shirt
 * number either.
 */
const SQUAD = [
  { id: 1, name: 'David Raya', position: 'Goalkeeper', shirtNumber: 22, photo: photo('raya') },
  { id: 7, name: 'Bukayo Saka', position: 'Right Winger', shirtNumber: 7, photo: photo('saka') },
  { id: 9, name: 'Kai Havertz', position: 'Centre-Forward' },
] as SquadPlayer[];

const report = vi.fn();
const show = async () => {
  const services = {
    matchesRepo: { fetchPlayerNews: async () => [] },
    social: null,
    photoFlags: { report },
    playerPhotos: {
      // Marks the picture of player 1, Raya, as hidden. The last check of the window test depends
      // on it, because his entry in SQUAD does have a photo.
      fetchIndex: async () => ({ 1: { status: 'hidden' } }),
      fetchBlobs: async () => ({}),
    },
  } as object as Pick<
    Parameters<typeof SquadView>[0],
    'matchesRepo' | 'social' | 'photoFlags' | 'playerPhotos'
  >;
  // The async act also lets the promises started on mount settle, so the picture index is in
  // before a test looks at the page.
  await act(async () =>
    render(
      <SquadView
        squad={SQUAD}
        club={{ id: 57, name: 'Arsenal' }}
        color="#d7263d"
        stats={null}
        fpl={null}
        me="Ann"
        canEdit={false}
        openPage={false}
        {...services}
      />,
      document.body,
    ),
  );
};
/**
 * The whole text must match, and the first such button in the document wins. The non-null mark
 * only quiets the types: a missing button is undefined, which makes press fail and which the
 * window test uses to prove absence.
 */
const button = (name: string) =>
  [...document.querySelectorAll('button')].find(({ textContent }) => textContent === name)!;
const press = (name: string) => act(async () => button(name).click());
/**
 * The cards put their names in h4 headings, so this reads the shown players in document order.
 */
const names = () => [...document.querySelectorAll('h4')].map(({ textContent }) => textContent);

afterEach(() => {
  // Unmounts the view, since both tests render into the same body and would otherwise find each
  // other's buttons.
  act(() => render(null, document.body));
  // The next test is another visit.
  history.replaceState(null, '');
});

test('players are found by line and by name', async () => {
  await show();
  expect(names()).toEqual(['David Raya', 'Bukayo Saka', 'Kai Havertz']);
  await press('Forwards');
  const search = document.querySelector('input')!;
  // Spaces and capitals are there on purpose: the search becomes "saka", which "bukayo saka"
  // contains. The Forwards chip alone would still leave Havertz.
  search.value = ' SAKA ';
  await act(() => void search.dispatchEvent(new Event('input', { bubbles: true })));
  expect(names()).toEqual(['Bukayo Saka']);
  // The search text stays when the line changes, and no goalkeeper is called Saka, so nothing is
  // left.
  await press('Goalkeepers');
  expect(document.body.textContent).toContain('No players match.');
});

test('without a page of their own, players open in a window; only a picture that shows can be reported', async () => {
  await show();
  await press('Bukayo Saka');
  // Only the next call fails. The second report gets the mock's plain undefined, so the same
  // window goes from the error to the thanks.
  report.mockRejectedValueOnce(new Error('offline'));
  await press('Report wrong photo');
  expect(document.querySelector('dialog')!.textContent).toContain('Could not send. Try again.');
  await press('Photo is outdated (old kit)');
  expect(report).toHaveBeenLastCalledWith(
    'Ann',
    expect.objectContaining({ id: 7 }),
    'Arsenal',
    'outdated',
  );
  expect(document.querySelector('dialog')!.textContent).toContain('Thanks.');

  await press('✕');
  await press('David Raya'); // the photo desk has hidden this picture
  expect(button('Report wrong photo')).toBeUndefined();
});

// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, expect, test, vi } from 'vitest';
import type { Match } from '../domain/match/match';
import type { UserRecord } from '../domain/people/user';
import { LeaguePicker } from './LeaguePicker';

/**
 * Arsenal plays in both matches, so the list of clubs must merge the two into one.
 */
const MATCHES = [
  { homeTeam: { id: 61, name: 'Chelsea' }, awayTeam: { id: 57, name: 'Arsenal FC' } },
  { homeTeam: { id: 57, name: 'Arsenal FC' }, awayTeam: { id: 64, name: 'Liverpool' } },
] as Match[];
const football = { fetchFixtures: async () => ({ matches: MATCHES, ts: 1 }) };

const onSave = vi.fn();
const show = (user: UserRecord, matchesRepo?: typeof football) =>
  act(() =>
    render(<LeaguePicker user={user} matchesRepo={matchesRepo} onSave={onSave} />, document.body),
  );
const buttons = () => [...document.querySelectorAll('button')];
/**
 * Clicks one label after another. Each click waits for the render of the one before, because a
 * label such as "Save 2 leagues" exists only once the earlier clicks have taken effect.
 */
const press = (...labels: string[]) =>
  labels.reduce(
    (before, label) =>
      before.then(() =>
        act(async () =>
          buttons()
            .find(button => button.textContent === label)!
            .click(),
        ),
      ),
    Promise.resolve(),
  );
const saveButton = () => document.querySelector<HTMLButtonElement>('.btn.primary')!;

afterEach(() => {
  act(() => render(null, document.body));
  // Also drops the rejection that one test sets, so it can't reach the next.
  onSave.mockReset();
});

test('a league can be followed through clubs of one’s own', async () => {
  show({}, football);
  expect([saveButton().textContent, saveButton().disabled]).toEqual(['Pick at least one', true]);
  await press('Serie A', 'Premier League');
  // Serie A was pressed first, but the modes follow the order of the menu, so the first one
  // belongs to Premier League.
  const [premierMode] = document.querySelectorAll('.league-mode .seg-btn:last-child');
  await act(async () => (premierMode as HTMLElement).click());
  expect(document.body.textContent).toContain(
    'Pick a team for Premier League, or switch it to Whole league.',
  );
  expect(saveButton().disabled).toBe(true);

  // The clubs arrive from an asynchronous load, so the list is read anew until they are there.
  const clubs = () => [...document.querySelectorAll('.team-chips button')];
  await vi.waitFor(() =>
    expect(clubs().map(club => club.textContent)).toEqual(['Arsenal', 'Chelsea', 'Liverpool']),
  );
  // Clubs keep the order of the clicks, hence [64, 57], while leagues are saved in the order of
  // the menu.
  await press('Liverpool', 'Arsenal', 'Save 2 leagues');
  expect(onSave).toHaveBeenCalledWith(
    [2021, 2019],
    { 2021: [64, 57] },
    { leagues: [], myTeams: {} },
  );
});

// Clubs of 2019 are left out of the saved choice because that league isn't picked, but they stay
// in the state before. No matchesRepo is passed, so there are no club controls, and the clubs of
// 2014 must be saved all the same.
test('what the person had is kept, even after a failure', async () => {
  onSave.mockRejectedValue(new Error('offline'));
  show({ leagues: [2014, 2021], myTeams: { 2014: [81], 2019: [98] } });
  await press('Save 2 leagues');
  expect(onSave).toHaveBeenCalledWith(
    [2021, 2014],
    { 2014: [81] },
    { leagues: [2021, 2014], myTeams: { 2014: [81], 2019: [98] } },
  );
  expect(document.querySelector('[role=alert]')?.textContent).toBe(
    'Could not save. Check your connection.',
  );
  expect(saveButton().disabled).toBe(false);
});

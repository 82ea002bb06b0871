// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { expect, test, vi } from 'vitest';
import { CURRENT_USER_KEY } from '../core/device/currentUser';
import type { Services } from '../core/services';
import { SignedIn } from './SignedIn';

let leave: () => void;
vi.mock('./Shell', () => ({
  Shell: ({ onSignOut }: { onSignOut(): void }) => {
    leave = onSignOut;
    return null;
  },
}));
vi.mock('./useLiveUser', () => ({ useLiveUser: () => {} }));
vi.mock('./sideTasks', async original =>
  Object.fromEntries(
    Object.keys(await original<object>()).map(name => [name, name === 'NO_ROLES' ? [] : () => []]),
  ),
);

test('a sign-out that comes late leaves the next person alone', () => {
  const signOut = vi.fn();
  const person = { name: 'Anna', user: {}, controls: null, services: {} as Services };
  const ignore = (): void => {};
  const props = { ...person, changeUser: ignore, onRefused: ignore, onSignOut: signOut };
  act(() => render(<SignedIn {...props} />, document.body));
  location.hash = '#/predict';
  localStorage.setItem(CURRENT_USER_KEY, 'Ben');
  leave();
  expect([signOut.mock.calls.length, location.hash]).toEqual([0, '#/predict']);
  localStorage.setItem(CURRENT_USER_KEY, 'Anna');
  leave();
  expect([signOut.mock.calls.length, location.hash]).toEqual([1, '#/']);
});

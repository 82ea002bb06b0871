// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, expect, test } from 'vitest';
import { createProfileStore } from '../core/stores/profileStore';
import { createMemoryAdapter } from '../domain/base/memoryAdapter';
import type { UserRecord } from '../domain/people/user';
import { MyClubs } from './MyClubs';
import type { ClubReads } from './useMyClubs';

// Unmounting inside act lets the effects' clean-up finish before the next test starts.
afterEach(() => act(() => render(null, document.body)));

test('somebody who follows no club yet finds their favourites from the welcome tour', async () => {
  const profiles = createProfileStore(createMemoryAdapter());
  // The favourite is stored in the profile alone. The user record below is empty, so it holds no
  // follows, and the empty `repo` will do.
  await profiles.save('Noor', { favClubs: [{ id: '57', name: 'Arsenal' }] });
  await act(async () => {
    render(
      <MyClubs name="Noor" user={{} as UserRecord} repo={{} as ClubReads} profiles={profiles} />,
      document.body,
    );
    // Waits one timer turn within act, so that the profile read settles and its result is drawn.
    await new Promise(done => setTimeout(done));
  });
  const links = [...document.querySelectorAll('a')].map(link => link.getAttribute('href'));
  // First the "Browse clubs" link, then the favourite.
  expect(links).toEqual(['#/clubs', '#/clubs/57']);
});

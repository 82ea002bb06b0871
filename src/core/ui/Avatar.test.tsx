// @vitest-environment happy-dom
import { type ComponentChild, render } from 'preact';
import { afterEach, expect, test, vi } from 'vitest';
import { normalizeProfile } from '../../domain/people/profile';
import { Avatar, AvatarByName, forgetAvatarPhoto } from './Avatar';
import { ProfilesContext } from './ProfilesContext';

const PHOTO = 'data:image/webp;base64,AAAA';
const withPhoto = normalizeProfile({ avatar: { type: 'photo' } });
const withPreset = normalizeProfile({ avatar: { type: 'preset', id: 'p12' } });

/** Nour has a photo, nobody else. */
const service = () => ({
  fetch: vi.fn(async () => withPhoto),
  fetchPhoto: vi.fn(async (name: string) => (name === 'Nour' ? PHOTO : null)),
});

const show = (picture: ComponentChild) => render(picture, document.body);
const shownPhotos = () => [...document.querySelectorAll('img')].map(img => [img.alt, img.src]);
afterEach(() => show(null));

test('many avatars of one person send one request, until the person changes their picture', async () => {
  const repo = service();
  const faces = (
    <ProfilesContext.Provider value={repo}>
      <AvatarByName name="Nour" />
      <AvatarByName name="Nour" />
    </ProfilesContext.Provider>
  );
  const nour = ['Nour', PHOTO];
  show(faces);
  await vi.waitFor(() => expect(shownPhotos()).toEqual([nour, nour]));
  expect(repo.fetch).toHaveBeenCalledTimes(1);
  expect(repo.fetchPhoto).toHaveBeenCalledTimes(1);

  show(null);
  forgetAvatarPhoto('Nour');
  show(faces);
  await vi.waitFor(() => expect(repo.fetchPhoto).toHaveBeenCalledTimes(2));
});

test.each([
  ['the emoji of a preset', 'Ali', withPreset, '🦈'],
  ['the first letter while there is no photo', ' ömer', withPhoto, 'Ö'],
  ['a question mark without a name', '', null, '?'],
])('shows %s', (_, name, profile, text) => {
  show(<Avatar name={name} profile={profile} repo={service()} />);
  expect(document.body.textContent).toBe(text);
});

test('a reused avatar never shows the previous person’s face', async () => {
  const repo = service();
  show(<Avatar name="Nour" profile={withPhoto} repo={repo} />);
  await vi.waitFor(() => expect(shownPhotos()).toHaveLength(1));
  show(<Avatar name="Karim" profile={withPhoto} repo={repo} />);
  expect(document.body.textContent).toBe('K');
});

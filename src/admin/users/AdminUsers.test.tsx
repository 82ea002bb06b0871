// @vitest-environment happy-dom
import { render } from 'preact';
import { afterEach, expect, test, vi } from 'vitest';
import type { Services } from '../../core/services';
import { createRoleStore } from '../../core/stores/roleStore';
import { createUsersRepository } from '../../core/stores/usersRepository';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import AdminUsers from './AdminUsers';

afterEach(() => {
  render(null, document.body);
  location.hash = '';
});

const buttonNamed = (name: string): HTMLButtonElement =>
  [...document.querySelectorAll('button')].find(
    button => button.textContent === name || button.getAttribute('aria-label') === name,
  )!;
const isShown = (name: string) => vi.waitFor(() => expect(buttonNamed(name)).toBeTruthy());

const open = async (hash = '', photoeditors?: object) => {
  location.hash = hash;
  const db = createMemoryAdapter({
    app_data: {
      users: {
        Nour: { joinedAt: 2 },
        Adel: { joinedAt: 3, email: 'a@x.org' },
        Ostrand: { joinedAt: 1 },
      },
      banned: ['Adel'],
      photoeditors,
    },
  });
  const roles = createRoleStore(db);
  const services = { repo: createUsersRepository(db), roles } as Pick<Services, 'repo' | 'roles'>;
  render(<AdminUsers services={services} />, document.body);
  await vi.waitFor(() => expect(document.body.textContent).toContain('3 registered'));
  return { db, roles };
};

test('a refused change is undone, but not a later one', async () => {
  const { roles } = await open('#/admin-users?manage=Nour');
  await isShown('Photo editor');
  const answers: ((stored: boolean) => void)[] = [];
  vi.spyOn(roles, 'set').mockImplementation(
    () =>
      new Promise((store, refuse) =>
        answers.push(stored => (stored ? store() : refuse(new Error('refused')))),
      ),
  );
  buttonNamed('Photo editor').click();
  await isShown('✓ Photo editor');
  buttonNamed('Room moderator').click();
  await isShown('✓ Room moderator');
  answers[0]!(false);
  await isShown('Photo editor');
  answers[1]!(true);
  expect(buttonNamed('✓ Room moderator')).toBeTruthy();
  expect(document.body.textContent).toContain('Could not update the role.');
  const hint = 'Nour has to sign out and in once. Then it counts.';
  await vi.waitFor(() => expect(document.body.textContent).toContain(hint));
});

test('two bans at once both count, and what was typed for one person isn’t there for the next', async () => {
  const { db } = await open();
  buttonNamed('Manage Nour').click();
  await isShown('Ban');
  const field = () => document.querySelector<HTMLInputElement>('[placeholder*="temporary"]')!;
  field().value = 'secret-1';
  field().dispatchEvent(new Event('input', { bubbles: true }));
  await db.set('app_data/banned', ['Adel', 'Somebody else']);
  buttonNamed('Ban').click();
  await isShown('Unban');
  expect(await db.get('app_data/banned')).toEqual(['Adel', 'Somebody else', 'Nour']);

  buttonNamed('Manage Adel').click();
  await vi.waitFor(() => expect(field().getAttribute('aria-label')).toContain('Adel'));
  expect(field().value).toBe('');
  expect(buttonNamed('Manage Ostrand')).toBeUndefined();
});

test('in the list of helpers, somebody without a role keeps their place until they get another', async () => {
  await open('', { Nour: 'Nour' });
  await vi.waitFor(() => expect(buttonNamed('Helpers 1')).toBeTruthy());
  buttonNamed('Helpers 1').click();
  await vi.waitFor(() => expect(buttonNamed('Manage Adel')).toBeUndefined());
  buttonNamed('Manage Nour').click();
  await isShown('✓ Photo editor');
  buttonNamed('✓ Photo editor').click();
  await isShown('Helpers 0');
  buttonNamed('Room moderator').click();
  await isShown('✓ Room moderator');
});

test('nobody can manage the owner, even if a notification asks for it', async () => {
  await open('#/admin-users?manage=Ostrand');
  await isShown('Manage Nour');
  expect(document.querySelector('[aria-label="Manage Ostrand"]')).toBeNull();
});

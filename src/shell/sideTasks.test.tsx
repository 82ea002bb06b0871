// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { expect, test, vi } from 'vitest';
import { createUsersRepository } from '../core/stores/usersRepository';
import { createMemoryAdapter } from '../domain/base/memoryAdapter';
import { useQuietHoursHere } from './sideTasks';

vi.mock('../core/loading/firstPicture', async original => ({
  ...(await original<typeof import('../core/loading/firstPicture')>()),
  quietMoment: async () => {},
}));
vi.mock('../you/timeZone', () => ({ timeZone: () => 120 }));

test('quiet hours follow summer time; when none are set, nothing is written', async () => {
  const account = 'app_data/users/Nour';
  const db = createMemoryAdapter({
    app_data: { users: { Nour: { quiet: { from: 23, to: 7, tz: 60 } } } },
  });
  const repo = createUsersRepository(db);
  const Page = () => {
    useQuietHoursHere({ repo }, 'Nour');
    return null;
  };
  await act(async () => render(<Page />, document.body));
  await vi.waitFor(async () => expect(await db.get(`${account}/quiet/tz`)).toBe(120));
  expect(await db.get(`${account}/notifPrefs`)).toBeNull();
});

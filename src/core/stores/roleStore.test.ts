import { expect, test } from 'vitest';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import type { Role } from '../../domain/people/roles';
import { createRoleStore } from './roleStore';

test('each role has its own list, and the photo role’s is in its old place', async () => {
  const db = createMemoryAdapter();
  const roles = createRoleStore(db);
  await roles.set('photo', ' Lina ', true);
  await roles.set('moderator', 'S. Salma', true);
  await roles.set('moderator', 'Lina', true);
  expect(db.dump()).toEqual({
    app_data: {
      photoeditors: { Lina: 'Lina' },
      roles: { moderator: { Lina: 'Lina', 'S%2E%20Salma': 'S. Salma' } },
    },
  });
  expect(await roles.mine('Lina')).toEqual(['photo', 'moderator']);
  expect(await roles.mine('Nobody')).toEqual([]);
  await roles.set('photo', 'Lina', false);
  expect(await roles.mine('Lina')).toEqual(['moderator']);
});

test('a long name gets no right through a similar one, and loses a right stored under an older key', async () => {
  const [one, other] = ['محمدعبدالرحمنأحمدعلي', 'محمدعبدالرحمنأحمدعمر'];
  const olderKey = encodeURIComponent(one).slice(0, 80);
  const db = createMemoryAdapter({ app_data: { roles: { rivalry: { [olderKey]: one } } } });
  const roles = createRoleStore(db);
  await roles.set('rivalry', other, true);
  expect((await roles.fetchAll()).rivalry.sort()).toEqual([one, other].sort());
  await roles.set('rivalry', one, false);
  expect((await roles.fetchAll()).rivalry).toEqual([other]);
});

test.each([
  ['photo', '  ', 'No user name'],
  ['king', ' ', 'No user name'],
  ['king', 'Lina', 'Unknown role'],
])('role %s for %j: %s', async (role, name, refusal) => {
  const db = createMemoryAdapter();
  await expect(createRoleStore(db).set(role as Role, name, true)).rejects.toThrow(refusal);
  expect(db.writes).toEqual([]);
});

import { expect, test, vi } from 'vitest';
import { permissionDenied } from '../../domain/base/memoryAdapter';
import type { Role } from '../../domain/people/roles';
import { readHeldRolesWith } from './heldRoles';
import { whyNotSaved } from './whyNotSaved';

vi.mock('./secureSession', () => ({
  getIdToken: async () => 'token',
  secureClaims: async () => ({ photo: true, rivalry: false }),
}));

test.each<[Role[], string]>([
  [[], 'You are not allowed to do this.'],
  [['photo'], 'You are not allowed to do this.'],
  [['photo', 'rivalry'], 'Sign out and in once: your new role counts from then on.'],
])('a refusal for a holder of %j', async (roles, text) => {
  readHeldRolesWith(async () => roles);
  expect(await whyNotSaved(permissionDenied())).toBe(text);
});

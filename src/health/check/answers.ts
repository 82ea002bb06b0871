import type { CheckAnswer, CheckContext, SystemCheckDef } from './check';

/** Short ways to write checks and their answers. */

export const pass = (detail: string): CheckAnswer => ({ status: 'pass', detail });
export const warn = (detail: string, fix?: string): CheckAnswer => ({
  status: 'warn',
  detail,
  fix,
});
export const fail = (detail: string, fix?: string): CheckAnswer => ({
  status: 'fail',
  detail,
  fix,
});
export const manual = (detail: string): CheckAnswer => ({ status: 'manual', detail });

/** Passes when there is nothing to complain about. */
export const passUnless = (problems: readonly string[], detail: string): CheckAnswer =>
  problems.length ? fail(problems.join('; ')) : pass(detail);

export const FOR_OWNER = {
  when: ({ isAdmin }: CheckContext) => isAdmin,
  skipWhy: 'Admin only.',
} as const;

/** A check of one of the app's features, or of a rule that the server follows. */
export const feature = (check: Omit<SystemCheckDef, 'group'>): SystemCheckDef => ({
  group: 'New features',
  ...check,
});

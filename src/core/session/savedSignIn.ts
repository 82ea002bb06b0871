import { isPermissionDenied } from '../../domain/base/isPermissionDenied';
import type { UserRecord } from '../../domain/people/user';

export { withDeadline } from '../line/withDeadline';

export type SignInOutcome =
  | { kind: 'in'; user: UserRecord }
  | {
      kind: 'out';
      why: 'banned' | 'no-record' | 'no-secure-session' | 'session-ended' | 'refused-with-session';
      detail?: { settled: true; hadUser: boolean };
    }
  | { kind: 'wait'; detail: string };

const SETTLE_MS = 20_000;

interface Options {
  saved: string;
  readUser(name: string): Promise<UserRecord | null | undefined>;
  readBanned(): Promise<unknown>;
  authState(ms: number): Promise<{ settled: boolean; uid: string | null }>;
  settleMs?: number;
}

/**
 * Whether the person who was last signed in still is. While the secure sign-in is still loading, a refused
 * read proves nothing. Any other failure is passed on.
 */
export const resolveSavedSignIn = async ({
  saved,
  readUser,
  readBanned,
  authState,
  settleMs = SETTLE_MS,
}: Options): Promise<SignInOutcome> => {
  const attempt = async (): Promise<SignInOutcome> => {
    const [user, banned] = await Promise.all([readUser(saved), readBanned().catch(() => [])]);
    if (!user) return { kind: 'out', why: 'no-record' };
    const isBanned = user.isBanned === true || (Array.isArray(banned) && banned.includes(saved));
    return isBanned ? { kind: 'out', why: 'banned' } : { kind: 'in', user };
  };

  try {
    return await attempt();
  } catch (error) {
    if (!isPermissionDenied(error)) throw error;
  }
  const { settled, uid } = await authState(settleMs).catch(() => ({ settled: false, uid: null }));
  if (!settled) return { kind: 'wait', detail: 'the saved sign-in was still loading' };
  if (!uid) {
    return { kind: 'out', why: 'no-secure-session', detail: { settled: true, hadUser: false } };
  }
  try {
    return await attempt();
  } catch (error) {
    if (!isPermissionDenied(error)) throw error;
    return { kind: 'out', why: 'refused-with-session', detail: { settled: true, hadUser: true } };
  }
};

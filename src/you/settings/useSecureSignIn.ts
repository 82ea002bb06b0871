import { useState } from 'preact/hooks';
import { useLoaded } from '../../core/page/useLoaded';
import type { SecureClaims } from '../../core/session/secureSession';
import type { UsersRepository } from '../../core/stores/usersRepository';
import { explainSecureResult, type SignInResult } from './explainSecureResult';

export type LoadSecure = () => Promise<
  Pick<
    typeof import('../../core/session/secureSession'),
    'secureSessionName' | 'lastSecureResult' | 'secureClaims' | 'startSecureSession'
  >
>;

interface SecureState {
  who: string | null;
  last: SignInResult | null;
  claims: SecureClaims | null;
}

const LONGEST_CODE = 80;

const UNKNOWN: SecureState = { who: null, last: null, claims: null };

const codeOf = (error: unknown): string => {
  const { code, message } = (error ?? {}) as { code?: string; message?: string };
  return String(code || message || 'error').slice(0, LONGEST_CODE);
};

/** Who the database and the server think is using this page, and ways to test and repair that. */
export const useSecureSignIn = (
  name: string,
  { patchUser }: Pick<UsersRepository, 'patchUser'>,
  load: LoadSecure,
) => {
  const read = async (): Promise<SecureState> => {
    try {
      const secure = await load();
      const [who, claims] = await Promise.all([secure.secureSessionName(), secure.secureClaims()]);
      return { who, last: secure.lastSecureResult(), claims };
    } catch {
      return UNKNOWN;
    }
  };
  const { value: state, set } = useLoaded(read, [name]);
  const [isBusy, setBusy] = useState(false);
  const [said, say] = useState('');

  /** Returns whether it got through: only then may the typed password be cleared. */
  const signIn = async (password: string): Promise<boolean> => {
    setBusy(true);
    let failed: SignInResult | null = null;
    let worked = false;
    try {
      worked = await (await load()).startSecureSession(name, password);
    } catch (error) {
      const code = String((error as Error | null)?.message ?? error).slice(0, LONGEST_CODE);
      failed = { ok: false, step: 'load', code };
    }
    const now = await read();
    const last = failed ?? now.last;
    set({ ...now, last });
    say(worked ? 'Secure sign-in worked.' : `It did not work. ${explainSecureResult(last)}`);
    setBusy(false);
    return !failed;
  };

  const testSaving = async (): Promise<void> => {
    setBusy(true);
    set(await read());
    try {
      await patchUser(name, { lastCheck: Date.now() });
      say('A test save worked.');
    } catch (error) {
      say(`A test save was refused (${codeOf(error)}).`);
    }
    setBusy(false);
  };

  return { state, isBusy, said, signIn, testSaving };
};

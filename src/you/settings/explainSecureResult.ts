import type { SecureResult } from '../../core/session/secureSession';

/** How a sign-in ended; "load" when its code didn't even arrive. */
export type SignInResult = Pick<SecureResult, 'ok' | 'code'> & {
  step: SecureResult['step'] | 'load';
};

/** What the server's code contains -> the sentence; the first match counts. */
const SERVER_TROUBLES = [
  [
    'http-401',
    'The server says the user name or password is wrong. Type the password you use to log in.',
  ],
  ['http-429', 'Too many wrong attempts. Wait 10 minutes and try again.'],
  ['http-404', 'The sign-in server page is not deployed on this site yet.'],
] as const;

const serverTrouble = (code: string): string => {
  if (code === 'unreachable') {
    return 'The sign-in server could not be reached. Check your connection and try again.';
  }
  const known = SERVER_TROUBLES.find(([part]) => code.includes(part));
  return known?.[1] ?? `The sign-in server refused or did not answer (${code}).`;
};

/** What a secure sign-in came to, and what to do about it. */
export const explainSecureResult = (result?: SignInResult | null): string => {
  if (!result) {
    return 'There is no secure sign-in saved on this device yet. Type your password below once; it is then remembered on this device.';
  }
  const { ok, step, code } = result;
  if (ok) return 'The secure sign-in worked.';
  switch (step) {
    case 'load':
      return `The sign-in code could not load (${code}). Press Clear cache and reload below, then try again.`;
    case 'server':
      return serverTrouble(code);
    case 'firebase':
      return `Firebase sign-in refused the secure token (${code}).`;
    default:
      return `Unknown problem (${code}).`;
  }
};

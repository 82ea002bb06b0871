import { askOpenly, type Request, type ServerAnswer } from '../line/serverCall';
import { freshImport } from '../loading/staleGuard';

export type SessionResult =
  | { kind: 'ok' }
  /** The server gave no decision, so the caller may decide by itself. */
  | { kind: 'unavailable'; why?: string }
  | { kind: 'denied'; status: number; error: string; code: string | null };

export interface Registration {
  username: string;
  email: string;
  password: string;
  /** Who invited the new player. */
  ref?: string | null;
}

export interface SessionClient {
  login(username: string, password: string): Promise<SessionResult>;
  register(person: Registration): Promise<SessionResult>;
}

interface Options {
  request?: Request;
  signIn?(token: string): Promise<boolean>;
}

const signInOnDemand = async (token: string): Promise<boolean> => {
  const secure = await freshImport(() => import('./secureSession'));
  return secure.signInWithServerToken(token);
};

const textOr = <T>(value: unknown, otherwise: T): string | T =>
  typeof value === 'string' && value ? value : otherwise;

const gaveNoDecision = ({ body, status }: ServerAnswer): boolean =>
  !body || status >= 500 || status === 404 || status === 405;

/** Signs in and registers through the app's server. Never rejects. */
export const createSessionClient = ({
  request,
  signIn = signInOnDemand,
}: Options = {}): SessionClient => {
  const ask = async (question: unknown): Promise<SessionResult> => {
    const answer = await askOpenly('/api/session', { body: question, request });
    const { body, status } = answer;
    if (!status) return { kind: 'unavailable' };
    const token = textOr(body?.token, null);
    if (token) {
      const signedIn = await signIn(token).catch(() => false);
      return signedIn ? { kind: 'ok' } : { kind: 'unavailable', why: 'firebase' };
    }
    if (gaveNoDecision(answer)) return { kind: 'unavailable', why: `http-${status}` };
    return {
      kind: 'denied',
      status,
      error: textOr(body?.error, 'Could not sign in.'),
      code: textOr(body?.code, null),
    };
  };

  return {
    login: (username, password) => ask({ username, password }),
    register: ({ username, email, password, ref = null }) =>
      ask({ action: 'register', username, email, password, ref }),
  };
};

import { type JWTPayload, jwtVerify, SignJWT } from 'jose';
import { type Caller, type Rights, ROLES } from '../database/caller';

const ISSUER = 'trovalo';
const UID_PREFIX = 'user:';
export const ID_TOKEN_SECONDS = 3600;

/** A token is good for one purpose only: to be exchanged, to be renewed, or to say who calls. */
const SECONDS = {
  custom: 300,
  refresh: 400 * 86_400,
  id: ID_TOKEN_SECONDS,
} as const;
type TokenKind = keyof typeof SECONDS;

export interface Identity {
  name: string;
  rights: Rights;
  round: number;
  /** When the person signed in, in seconds. */
  signedInAt: number;
}

export interface Tokens {
  make(kind: TokenKind, identity: Identity): Promise<string>;
  /** Null for a token that is forged, too old or made for something else. */
  read(kind: TokenKind, token: unknown): Promise<(Identity & Pick<Caller, 'until'>) | null>;
}

export const uidOf = (name: string): string => UID_PREFIX + name;

const identityOf = (payload: JWTPayload): Identity => ({
  name: String(payload.sub).slice(UID_PREFIX.length),
  rights: Object.fromEntries(
    ['admin', ...ROLES].filter(right => payload[right] === true).map(right => [right, true]),
  ),
  round: Number(payload.round),
  signedInAt: Number(payload.auth_time),
});

/** Browsers judge a token's age by their own clock, so `clock` is the machine's, never a game's. */
export const createTokens = (key: Uint8Array, clock: () => number): Tokens => ({
  make: (kind, { name, rights, round, signedInAt }) => {
    const now = Math.floor(clock() / 1000);
    return new SignJWT({ ...rights, name, round, user_id: uidOf(name), auth_time: signedInAt })
      .setProtectedHeader({ alg: 'HS256', typ: 'JWT' })
      .setIssuer(ISSUER)
      .setAudience(kind)
      .setSubject(uidOf(name))
      .setIssuedAt(now)
      .setExpirationTime(now + SECONDS[kind])
      .sign(key);
  },
  read: async (kind, token) => {
    if (typeof token !== 'string') return null;
    try {
      const { payload } = await jwtVerify(token, key, {
        algorithms: ['HS256'],
        issuer: ISSUER,
        audience: kind,
        currentDate: new Date(clock()),
      });
      return { ...identityOf(payload), until: Number(payload.exp) * 1000 };
    } catch {
      return null;
    }
  },
});

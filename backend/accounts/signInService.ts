/*
 * Answers the sign-in client's calls by turning one kind of token into the next. A custom token is
 * exchanged for an ID token and a refresh token, and the refresh token later yields a new pair.
 * Nothing is remembered between calls: each reads its token and has the accounts confirm that the
 * sign-in's round still stands.
 */
import type { Accounts } from './accounts';
import { ID_TOKEN_SECONDS, type Identity, type Tokens, uidOf } from './tokens';

/** The sign-in client's three calls, by the last part of their address. */
export interface SignInService {
  answer(call: string, body: Readonly<Record<string, unknown>>): Promise<Response>;
}

/** The answer that makes the client sign itself out: right for every sign-in that has ended. */
const SIGNED_OUT = 'TOKEN_EXPIRED';

const refuse = (message: string): Response =>
  Response.json({ error: { code: 400, message, errors: [] } }, { status: 400 });

export const createSignInService = (accounts: Accounts, tokens: Tokens): SignInService => {
  const exchange = async ({ token }: Readonly<Record<string, unknown>>): Promise<Response> => {
    const identity = await tokens.read('custom', token);
    if (!identity || !accounts.isCurrent(identity)) return refuse('INVALID_CUSTOM_TOKEN');
    // A custom token carries 0 as its sign-in time, so the real moment is set here, in whole
    // seconds. Renewals pass it on unchanged.
    const signedIn: Identity = { ...identity, signedInAt: Math.floor(Date.now() / 1000) };
    return Response.json({
      idToken: await tokens.make('id', signedIn),
      refreshToken: await tokens.make('refresh', signedIn),
      expiresIn: String(ID_TOKEN_SECONDS),
      isNewUser: false,
    });
  };

  const lookUp = async ({ idToken }: Readonly<Record<string, unknown>>): Promise<Response> => {
    const caller = await accounts.callerOf(idToken);
    return caller
      ? Response.json({ users: [{ localId: uidOf(caller.name), displayName: caller.name }] })
      : refuse(SIGNED_OUT);
  };

  const renew = async (body: Readonly<Record<string, unknown>>): Promise<Response> => {
    const identity = await tokens.read('refresh', body.refresh_token);
    if (!identity || !accounts.isCurrent(identity)) return refuse(SIGNED_OUT);
    // Rights are copied from the old token, not read again, so a newly granted role shows only
    // after a new sign-in.
    const idToken = await tokens.make('id', identity);
    return Response.json({
      access_token: idToken,
      id_token: idToken,
      refresh_token: await tokens.make('refresh', identity),
      expires_in: String(ID_TOKEN_SECONDS),
      token_type: 'Bearer',
      user_id: uidOf(identity.name),
    });
  };

  const calls = new Map([
    ['accounts:signInWithCustomToken', exchange],
    ['accounts:lookup', lookUp],
    ['token', renew],
  ]);
  // A call that is not in the map gives undefined and so ends in the refusal.
  return { answer: async (call, body) => calls.get(call)?.(body) ?? refuse('UNKNOWN_CALL') };
};

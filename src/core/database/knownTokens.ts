import { heedServer } from './serverWord';

/**
 * Before it lets anybody act, the sign-in client asks the server whose token it has: one round trip before any
 * pick and any goal. But the token itself says so. A second request about the same token is meant to find out
 * whether the sign-in is still valid, and only the server can tell that.
 */

const LOOK_UP = /\/accounts:lookup\?/;
const RENEWAL = /\/v1\/token\?/;
const asked = new Set<string>();

const ownerOf = (idToken: string): string => {
  const payload = idToken.split('.')[1]!.replace(/-/g, '+').replace(/_/g, '/');
  const bytes = Uint8Array.from(atob(payload), letter => letter.charCodeAt(0));
  const { sub } = JSON.parse(new TextDecoder().decode(bytes)) as { sub: string };
  return sub;
};

const answerFrom = (body: unknown): Response | null => {
  try {
    const { idToken } = JSON.parse(String(body)) as { idToken: string };
    if (asked.has(idToken)) return null;
    asked.add(idToken);
    return Response.json({ users: [{ localId: ownerOf(idToken) }] });
  } catch {
    return null;
  }
};

/** The client can't be given an answer directly, but it looks up the page's `fetch` each time. */
export const answerForTokens = (): void => {
  const ask = globalThis.fetch.bind(globalThis);
  globalThis.fetch = async (address, call) => {
    const isLookUp = typeof address === 'string' && LOOK_UP.test(address);
    const known = isLookUp && answerFrom(call?.body);
    if (known) return known;
    const answer = await ask(address, call);
    return isLookUp || RENEWAL.test(String(address)) ? heedServer(answer) : answer;
  };
};

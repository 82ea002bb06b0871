import { isRecord } from '../../domain/base/isRecord';
import { isOurs } from './feelLine';
import { expectAnswer } from './line';
import { withDeadline } from './withDeadline';

export type Request = (url: string, init: RequestInit) => Promise<Response>;

export interface ServerAnswer {
  /** 0 if no answer came, or none in time. */
  status: number;
  ok: boolean;
  /** Null if the answer couldn't be read. */
  body: Readonly<Record<string, unknown>> | null;
}

export interface ServerCall {
  body?: unknown;
  /** By default GET without a body, and POST with one. */
  method?: 'GET' | 'POST';
  /** Gives the caller's ID token; without one nothing is sent, and the answer is 401. */
  getToken?(): Promise<string | null>;
  timeoutMs?: number;
  /** The call goes on even if the page is closed. */
  keepalive?: boolean;
  /** By which the server knows a change again. */
  key?: string;
  request?: Request;
}

/** What people have to do if their secure sign-in is gone. */
export const SIGN_IN_SECURELY = 'Press "Sign in securely" in Settings first, then try again.';

const TIMEOUT_MS = 12_000;
const AGAIN_MS = 1000;
const fetchIt: Request = (url, init) => fetch(url, init);

/** The server's word for a request that came later than it was good for. */
const TOO_LATE = 412;

export const newKey = (): string => crypto.getRandomValues(new Uint32Array(4)).join('-');

let serverTime = Date.now;

/** By which clock requests say until when they are good. */
export const timeCallsBy = (clock: () => number): void => {
  serverTime = clock;
};

/** Asks an endpoint of the app's server. Never rejects. */
export const askOpenly = async (
  path: string,
  {
    body,
    method = body === undefined ? 'GET' : 'POST',
    getToken,
    timeoutMs = TIMEOUT_MS,
    keepalive,
    key = newKey(),
    request = fetchIt,
  }: ServerCall = {},
): Promise<ServerAnswer> => {
  const abort = new AbortController();
  let timer: ReturnType<typeof setTimeout> | undefined;
  try {
    // Without a token to wait for, the call is sent at once, as the page may be closing.
    const token = getToken ? await withDeadline(getToken(), timeoutMs) : null;
    if (getToken && !token) return { status: 401, ok: false, body: null };
    timer = setTimeout(() => abort.abort(), timeoutMs);
    const send = (more?: Record<string, string>): Promise<Response> => {
      const sent = request(path, {
        method,
        headers: {
          ...(body === undefined ? {} : { 'Content-Type': 'application/json' }),
          ...(token ? { Authorization: `Bearer ${token}` } : {}),
          ...more,
        },
        body: body === undefined ? undefined : JSON.stringify(body),
        signal: abort.signal,
        ...(keepalive ? { keepalive } : {}),
      });
      return expectAnswer(sent, isOurs);
    };
    const isChange = method === 'POST' && !keepalive;
    // Browsers repeat a request by themselves when a line breaks, and the server has to know it again.
    const known = isChange ? { 'Idempotency-Key': key } : undefined;
    // What a tunnel has held back may arrive when people have been told that it didn't.
    const limited = known && { ...known, 'Good-Until': String(serverTime() + timeoutMs) };
    const first = await send(limited).catch(async error => {
      if (!isChange || abort.signal.aborted) throw error;
      // The phone has moved to another network, say. Only the server knows whether the request had arrived.
      await new Promise(resolve => setTimeout(resolve, AGAIN_MS));
      return send(limited);
    });
    // Heard in time, it only says that the clocks disagree.
    const reply = isChange && first.status === TOO_LATE ? await send(known) : first;
    const answer: unknown = await reply.json().catch(() => null);
    if (abort.signal.aborted) throw abort.signal.reason;
    return { status: reply.status, ok: reply.ok, body: isRecord(answer) ? answer : null };
  } catch {
    return { status: 0, ok: false, body: null };
  } finally {
    clearTimeout(timer);
  }
};

/** Why a call failed, in words for the screen: the server's own if it gave any. */
export const failureOf = ({ status, body }: ServerAnswer): string => {
  if (typeof body?.error === 'string' && body.error) return body.error;
  if (status === 401) return SIGN_IN_SECURELY;
  return status ? `The server answered HTTP ${status}.` : 'Could not reach the server.';
};

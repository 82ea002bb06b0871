import { setTimeout } from 'node:timers/promises';
import type { HttpBindings } from '@hono/node-server';
import { type Context, Hono, type MiddlewareHandler } from 'hono';
import { bodyLimit } from 'hono/body-limit';
import { DISK_IS_FULL, isFullDisk } from '../../src/domain/base/fullDisk';
import { isRecord } from '../../src/domain/base/isRecord';
import { SUSPENDED } from '../../src/domain/people/owner';
import { TooBusy } from '../accounts/passwords';
import type { SignInService } from '../accounts/signInService';
import { type Caller, holdsRole, isBanned, isOwner } from '../database/caller';
import { createAnswerOnce } from './answerOnce';
import { type ApiWorld, bearerToken, type Call, type Endpoint, refuse, reply } from './endpoint';
import { ENDPOINTS } from './endpoints';

type Http = { Bindings: HttpBindings };

const MAX_BODY = 64 * 1024;
/** The app never sends that much. Whoever does has to wait before doing it again. */
const TOO_MUCH_PAUSE_MS = 100;
const TOO_LATE = 412;
const UNREADABLE = 'That request could not be read.';
const CROWDED = 'Too many people are signing in right now. Please try again in a minute.';

const limitedTo = (maxSize: number): MiddlewareHandler<Http> => {
  const onError = async (): Promise<Response> => {
    await setTimeout(TOO_MUCH_PAUSE_MS);
    return refuse(413, 'That is too much at once.');
  };
  const counted = bodyLimit({ maxSize, onError });
  // A body that says how long it is need not be opened to be refused.
  return async (c, next) =>
    Number(c.req.header('Content-Length')) > maxSize ? onError() : counted(c, next);
};
const limited = limitedTo(MAX_BODY);

const tooLate = (): Response => refuse(TOO_LATE, 'This request comes too late.');

/** Counts the calls of an endpoint, and those that failed through the server's own fault. */
const counting =
  ({ counts }: ApiWorld, route: string): MiddlewareHandler<Http> =>
  async (c, next) => {
    await next();
    counts.call(route, 'app', c.res.status < 500);
  };

const typeOf = (c: Context<Http>): string | undefined =>
  c.req.header('Content-Type')?.split(';')[0]?.trim().toLowerCase();

/** The record in a body that says it is JSON, an empty one where there is no body; else null. */
const readJson = async (c: Context<Http>): Promise<Record<string, unknown> | null> => {
  const type = typeOf(c);
  if (type === undefined && !(await c.req.text())) return {};
  if (type !== 'application/json') return null;
  const body: unknown = await c.req.json().catch(() => null);
  return isRecord(body) ? body : null;
};

const readForm = async (c: Context<Http>): Promise<Record<string, unknown> | null> =>
  typeOf(c) === 'application/x-www-form-urlencoded'
    ? Object.fromEntries(new URLSearchParams(await c.req.text()))
    : null;

const refusalFor = (
  { who = 'all', answersBanned }: Endpoint,
  caller: Caller | null,
  { database }: ApiWorld,
): Response | null => {
  if (who === 'all') return null;
  if (!caller) return refuse(401, 'Sign in first.');
  if (!answersBanned && isBanned(database, caller.name)) return refuse(403, SUSPENDED);
  const allowed =
    who === 'in' || (who === 'owner' ? isOwner(caller) : holdsRole(database, caller, who));
  return allowed ? null : refuse(403, 'You are not allowed to do this.');
};

export const createApi = (world: ApiWorld, signInService: SignInService): Hono<Http> => {
  const api = new Hono<Http>();
  const answerOnce = createAnswerOnce();
  const startedAt = world.clock();

  const callOf = async (c: Context<Http>, hasJson: boolean): Promise<Call | null> => {
    const body = hasJson ? await readJson(c) : {};
    // Only now has all of it arrived: a body held back until after kick-off is late.
    const arrivedAt = world.clock();
    if (!body) return null;
    const token = bearerToken(c.req.raw);
    return {
      request: c.req.raw,
      body,
      query: new URL(c.req.url).searchParams,
      caller: token ? await world.accounts.callerOf(token) : null,
      address: world.deviceOf(c.env.incoming),
      arrivedAt,
    };
  };

  for (const endpoint of ENDPOINTS.flatMap(make => make(world))) {
    const { method, path, maxBytes, maxJson = MAX_BODY } = endpoint;
    api.on(method, path, counting(world, path));
    api.on(method, path, async (c, next) => (await endpoint.refuseFile?.(c.req.raw)) ?? next());
    api.on(method, path, limitedTo(maxBytes ?? maxJson), async c => {
      const call = await callOf(c, method !== 'GET' && maxBytes === undefined);
      if (!call) return refuse(400, UNREADABLE);
      const answer = async (): Promise<Response> =>
        refusalFor(endpoint, call.caller, world) ?? endpoint.answer(call);
      // To read something twice does no harm, and whole files would stay in memory.
      const key = method === 'GET' ? undefined : c.req.header('Idempotency-Key');
      // The page has given up by then, and the person may have done something else.
      if (Number(c.req.header('Good-Until')) < call.arrivedAt) {
        return tooLate();
      }
      const { caller, address } = call;
      return key ? answerOnce(key, caller ? `person ${caller.name}` : address, answer) : answer();
    });
  }
  // What became of a request whose answer got lost. One that hasn't come by now won't be taken any more.
  api.post('/api/answer', counting(world, '/api/answer'), limited, async c => {
    const { key, since } = (await readJson(c)) ?? {};
    const address = world.deviceOf(c.env.incoming);
    const answer = await answerOnce(String(key), address, async () => tooLate());
    const { status, ok } = answer;
    if (status !== TOO_LATE) {
      return reply({ ok: true, answer: { status, ok, body: await answer.json() } });
    }
    // What came before this server started is forgotten.
    return Number(since) < startedAt ? refuse(404, 'Nobody knows.') : reply({ ok: true });
  });
  api.all('/api/*', counting(world, 'unknown address'), () =>
    refuse(404, 'There is nothing here.'),
  );

  // The sign-in client keeps the names of the hosted services in its addresses.
  for (const service of ['identitytoolkit', 'securetoken']) {
    api.post(`/${service}.googleapis.com/v1/*`, counting(world, 'sign-in'), limited, async c => {
      const call = (c.req.path.split('/').at(-1) ?? '').replace(/%3a/i, ':');
      const body = (await readJson(c)) ?? (await readForm(c)) ?? {};
      return signInService.answer(call, body);
    });
  }

  api.onError((error, c) => {
    if (error instanceof TooBusy) return refuse(429, CROWDED);
    const { errored, complete } = c.env.incoming;
    // Somebody's line broke off in the middle of it: no fault of the server's.
    if (errored && !complete) return refuse(400, UNREADABLE);
    console.error('A request failed:', error);
    if (isFullDisk(error)) return refuse(507, DISK_IS_FULL);
    return refuse(500, 'Something went wrong. Please try again.');
  });
  return api;
};

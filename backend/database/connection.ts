import { randomUUID } from 'node:crypto';
import { isRecord } from '../../src/domain/isRecord';
import { lastChildren, TreeError } from '../../src/domain/jsonTree';
import type { Caller } from '../accounts/caller';
import type { Access } from './access';
import { createClientWatches } from './clientWatches';
import { createClientWrites } from './clientWrites';
import { createFrameReader } from './frames';
import type { LeftWrites } from './leftWrites';
import { createOutbox } from './outbox';
import type { TreeStore } from './treeStore';
import {
  type Answer,
  answerText,
  BadRequest,
  type Body,
  helloText,
  OK,
  PONG,
  queryOf,
  REFUSED,
  SIGN_IN_ENDED,
  stepsOf,
  TOO_LONG,
} from './wire';

/** What every connection works on. */
export interface ConnectionWorld {
  tree: TreeStore;
  access: Access;
  leftWrites: LeftWrites;
  clock(): number;
  callerOf(idToken: unknown): Promise<Caller | null>;
  /** Whether a sign-in still holds. */
  isCurrent(caller: Caller): boolean;
}

export interface Line {
  /** Host and port as the client called them. */
  host: string;
  send(message: string | Buffer): void;
  close(): void;
}

/** One client of the database. */
export interface Connection {
  receive(frame: string): void;
  /** To be called when rights may have changed: ends what the caller may not watch any more. */
  reconsider(): void;
  /** The line is gone: what the client left to be done happens now. */
  lost(): Promise<void>;
}

type Action = (body: Body) => Answer | Promise<Answer>;

const UNKNOWN: Answer = { s: 'invalid', d: 'Unknown request' };

const explain = (error: unknown): Answer => {
  if (error instanceof BadRequest || error instanceof TreeError || error instanceof RangeError) {
    return { s: 'invalid', d: error.message };
  }
  console.error('A database request failed:', error);
  return { s: 'error', d: 'The database could not do this' };
};

export const createConnection = (world: ConnectionWorld, line: Line): Connection => {
  const { tree, access, leftWrites, clock } = world;
  const session = randomUUID();
  const outbox = createOutbox(line.send);
  let caller: Caller | null = null;
  let ended = false;

  const mayRead = (steps: readonly string[]): boolean => access.mayRead(caller, steps);
  const watches = createClientWatches(tree, outbox.send);
  const writes = createClientWrites(
    tree,
    leftWrites,
    session,
    { mayRead, mayWrite: ({ steps, node }) => access.mayWrite(caller, steps, node) },
    clock,
  );

  /** The client renews its sign-in, comes back and repeats what was not answered. */
  const endSignIn = (): void => {
    ended = true;
    line.send(SIGN_IN_ENDED);
    line.close();
  };

  const reconsider = (): void => {
    if (caller && !world.isCurrent(caller)) endSignIn();
    else watches.keepOnly(mayRead);
  };

  const signInAs = (next: Caller | null): Answer => {
    caller = next;
    reconsider();
    return OK;
  };

  const actions: Readonly<Record<string, Action>> = {
    s: () => OK,
    g: body => {
      const steps = stepsOf(body.p);
      const query = queryOf(body);
      if (!mayRead(steps)) return REFUSED;
      const node = tree.node(steps);
      return { s: 'ok', d: query ? lastChildren(node, query.last) : node };
    },
    q: body => {
      const steps = stepsOf(body.p);
      const query = queryOf(body);
      if (!mayRead(steps)) return REFUSED;
      watches.start(steps, query);
      return OK;
    },
    n: body => {
      watches.stop(stepsOf(body.p), queryOf(body));
      return OK;
    },
    p: writes.put,
    m: writes.merge,
    o: writes.leavePut,
    om: writes.leaveMerge,
    oc: writes.cancelLeft,
    auth: async ({ cred }) => {
      const known = await world.callerOf(cred);
      return known ? signInAs(known) : { s: 'invalid_token', d: 'The sign-in does not hold' };
    },
    unauth: () => signInAs(null),
  };

  /** Takes effect at once; only the answer may take its time. */
  const start = async (run: Action, body: Body): Promise<Answer> => {
    try {
      return await run(body);
    } catch (error) {
      return explain(error);
    }
  };

  const act = async (request: number, action: string, body: unknown): Promise<void> => {
    const run = Object.hasOwn(actions, action) ? actions[action] : undefined;
    const running = run && isRecord(body) ? start(run, body) : UNKNOWN;
    // The client hears of its own change first, then the answer, then of all later changes.
    const send = outbox.reserve();
    send(answerText(request, await running));
  };

  const take = (text: string): Promise<void> | undefined => {
    if (ended) return;
    let message: unknown;
    try {
      message = JSON.parse(text);
    } catch {}
    const data = isRecord(message) && isRecord(message.d) ? message.d : {};
    if (isRecord(message) && message.t === 'c') {
      if (data.t === 'p') outbox.send(PONG);
      return;
    }
    const { r: request, a: action, b: body } = data;
    if (typeof request !== 'number' || typeof action !== 'string') {
      line.close();
      return;
    }
    const signsIn = action === 'auth' || action === 'unauth';
    if (caller && !signsIn && !world.isCurrent(caller)) {
      endSignIn();
      return;
    }
    const acting = act(request, action, body);
    // What follows a sign-in is judged by it; everything else need not wait for the disk.
    return signsIn ? acting : undefined;
  };

  let turn: Promise<void> = Promise.resolve();
  const frames = createFrameReader(
    text => {
      turn = turn.then(() => take(text));
    },
    beginning => {
      const request = /"r":(\d+)/.exec(beginning.slice(0, 100))?.[1];
      if (request) outbox.send(answerText(Number(request), TOO_LONG));
      else line.close();
    },
  );

  line.send(helloText(clock(), line.host, session));

  return {
    receive: frames.read,
    reconsider,
    lost: async () => {
      // Requests that arrived before the end still count.
      await turn;
      watches.stopAll();
      await leftWrites.happen(session);
    },
  };
};

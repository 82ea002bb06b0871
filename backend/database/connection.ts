import { randomUUID } from 'node:crypto';
import { isFullDisk } from '../../src/domain/base/fullDisk';
import { isRecord } from '../../src/domain/base/isRecord';
import { TreeError } from '../../src/domain/base/jsonTree';
import type { Access } from './access';
import type { Amounts } from './amounts';
import { type Caller, isOwner, ROLES } from './caller';
import { createClientWatches } from './clientWatches';
import { createClientWrites } from './clientWrites';
import { createFrameReader, MAX_MESSAGE } from './frames';
import { createIntake } from './intake';
import type { LeagueCodes } from './leagueCodes';
import { type Ledger, mostUntaken, type Payer } from './ledger';
import type { LeftWrites } from './leftWrites';
import { createOutbox } from './outbox';
import type { Message, Parcels } from './parcels';
import type { TreeStore } from './treeStore';
import type { Turns } from './turns';
import {
  type Answer,
  answerMessage,
  BadRequest,
  type Body,
  DISK_FULL,
  helloText,
  OK,
  PONG,
  queryOf,
  REFUSED,
  SIGN_IN_ENDED,
  stepsOf,
  TOO_LONG,
  TOO_MANY_TRIES,
} from './wire';

/** What every connection works on. */
export interface ConnectionWorld {
  tree: TreeStore;
  parcels: Parcels;
  access: Access;
  amounts: Amounts;
  leagueCodes: LeagueCodes;
  ledger: Ledger;
  leftWrites: LeftWrites;
  turns: Turns;
  clock(): number;
  callerOf(idToken: unknown): Promise<Caller | null>;
  /** Whether a sign-in still holds. */
  isCurrent(caller: Caller): boolean;
}

export interface Line {
  /** Host and port as the client called them. */
  host: string;
  send(message: Message): void;
  /** To be called with the name of whoever signs in, or with none when they sign out. */
  belongTo(name?: string): void;
  /** Whose line it is. */
  payer(): Payer;
  /** Bytes that the client has not taken yet. */
  untaken(): number;
  /** Lets nothing more come in for now, or lets it come again. */
  pause(): void;
  resume(): void;
  close(): void;
  /** Without a farewell, for a client that would not hear it. */
  drop(): void;
}

/** One client of the database. */
export interface Connection {
  receive(frame: string): void;
  /** To be called when the client has taken something. */
  taken(): void;
  /** To be called when rights may have changed, of this person or of all: ends what may not be watched any more. */
  reconsider(name?: string): void;
  /** The line is gone: what the client left to be done happens now. */
  lost(): Promise<void>;
}

type Action = (body: Body) => Answer | Promise<Answer>;

const LISTENING = ['g', 'q', 'n'];
const UNKNOWN: Answer = { s: 'invalid', d: 'Unknown request' };

/** Longest message in characters: players send a small picture of themselves, and editors larger ones. */
const MAX_FROM_PLAYER = 64 * 1024;
const MAX_FROM_EDITOR = 1024 * 1024;

/** A client's next request waits while at least this much of the earlier ones is unanswered. */
const MAX_UNANSWERED = 256 * 1024;
/** Of the longest kind, that a client may send before it reads. */
const MESSAGES_AHEAD = 4;

const explain = (error: unknown): Answer => {
  if (error instanceof BadRequest || error instanceof TreeError || error instanceof RangeError) {
    return { s: 'invalid', d: error.message };
  }
  console.error('A database request failed:', error);
  if (isFullDisk(error)) return DISK_FULL;
  return { s: 'error', d: 'The database could not do this' };
};

export const createConnection = (world: ConnectionWorld, line: Line): Connection => {
  const { tree, parcels, access, turns } = world;
  const session = randomUUID();
  const outbox = createOutbox(line.send, () => intake.wake());
  /** The next request also waits for the client to read. */
  const isUnread = (): boolean => outbox.waiting() + line.untaken() > mostUntaken(line.payer());
  let caller: Caller | null = null;
  let signInTimer: NodeJS.Timeout | undefined;
  let ended = false;
  /** The line is gone: nobody is left to hear anything. */
  let isLost = false;

  const mayRead = (steps: readonly string[]): boolean => access.mayRead(caller, steps);
  /** Why somebody can't read a place that they ask for, if so. */
  const refusalFor = (steps: readonly string[]): Answer | null => {
    if (!mayRead(steps)) return REFUSED;
    return world.leagueCodes.mustWait(caller, steps) ? TOO_MANY_TRIES : null;
  };
  const watches = createClientWatches(tree, parcels, outbox.send);
  const writes = createClientWrites({
    ...world,
    session,
    caller: () => caller,
    store: (person, added) => world.ledger.store(line.payer(), person, added),
  });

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
    line.belongTo(next?.name);
    clearTimeout(signInTimer);
    // Those who only listen would otherwise go on hearing when their sign-in has ended.
    if (next) signInTimer = setTimeout(reconsider, next.until - Date.now() + 1).unref();
    reconsider();
    return OK;
  };

  const actions: Readonly<Record<string, Action>> = {
    s: () => OK,
    g: body => {
      const steps = stepsOf(body.p);
      if (queryOf(body)) throw new BadRequest('The last children can only be watched');
      return refusalFor(steps) ?? { s: 'ok', value: parcels.at(steps) };
    },
    q: body => {
      const steps = stepsOf(body.p);
      const query = queryOf(body);
      const refusal = refusalFor(steps);
      if (!refusal) watches.start(steps, query);
      return refusal ?? OK;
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
  const act = (action: string, body: unknown): Answer | Promise<Answer> => {
    const run = Object.hasOwn(actions, action) ? actions[action] : undefined;
    if (!run || !isRecord(body)) return UNKNOWN;
    try {
      const answer = run(body);
      return answer instanceof Promise ? answer.catch(explain) : answer;
    } catch (error) {
      return explain(error);
    }
  };

  let unanswered = 0;
  let isSigningIn = false;

  const take = (text: string): void => {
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
    if (isLost && LISTENING.includes(action)) return;
    const signsIn = action === 'auth' || action === 'unauth';
    if (caller && !signsIn && !world.isCurrent(caller)) {
      endSignIn();
      return;
    }
    const answer = act(action, body);
    // The client hears of its own change first, then the answer, then of all later changes.
    const send = outbox.reserve();
    if (!(answer instanceof Promise)) {
      send(answerMessage(request, answer));
      return;
    }
    // What follows a sign-in is judged by it; everything else need not wait for the disk.
    if (signsIn) isSigningIn = true;
    unanswered += text.length;
    void answer.then(late => {
      if (signsIn) isSigningIn = false;
      unanswered -= text.length;
      send(answerMessage(request, late));
      intake.wake();
    });
  };

  const longest = (): number => {
    if (isOwner(caller)) return MAX_MESSAGE;
    return ROLES.some(role => caller?.rights[role]) ? MAX_FROM_EDITOR : MAX_FROM_PLAYER;
  };

  const frames = createFrameReader(longest, take, beginning => {
    const request = /"r":(\d+)/.exec(beginning.slice(0, 100))?.[1];
    if (request) outbox.send(answerMessage(Number(request), TOO_LONG));
    else line.close();
  });

  const intake = createIntake({
    turns,
    payer: line.payer,
    pause: line.pause,
    resume: line.resume,
    mayGoOn: () => !isSigningIn && (isLost || (unanswered <= MAX_UNANSWERED && !isUnread())),
    isUnread,
    mostUnread: () => longest() * MESSAGES_AHEAD,
    drop: line.drop,
    read: frame => {
      try {
        frames.read(frame);
      } catch (error) {
        console.error('A message of a client failed:', error);
        line.drop();
      }
    },
  });

  line.send(helloText(world.clock(), line.host, session));

  return {
    receive: intake.add,
    taken: intake.wake,
    reconsider: name => {
      if (name === undefined || name === caller?.name) reconsider();
    },
    lost: async () => {
      // Requests that arrived before the end still count.
      isLost = true;
      await intake.finish();
      clearTimeout(signInTimer);
      watches.stopAll();
      await writes.lost();
    },
  };
};

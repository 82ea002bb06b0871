import { askOnce } from '../../core/session/askSurely';
import { askServer, failureOf, type ServerCall, SIGN_IN_SECURELY } from '../../core/session/server';
import { counted } from '../../domain/base/counted';
import { MINUTE_MS } from '../../domain/base/time';

/** Somebody who can be written to. */
export interface PushPerson {
  name: string;
  /** How many phones with notifications on. */
  devices: number;
  /** Times of the last delivery that worked, and of the last that failed. */
  lastOk?: number;
  lastFail?: number;
  /** Why it failed. */
  err?: string;
}

export type Audience = 'me' | 'user' | 'all';

export interface Message {
  title: string;
  body: string;
  /** Address of a picture, or nothing. */
  image: string;
  /** What a tap opens. */
  url: string;
  audience: Audience;
  /** The chosen person. */
  name: string;
}

export type SendPushRequest =
  ({ kind: 'custom'; id: number } & Message) | { kind: 'sample' } | { kind: 'people' };

interface SendPushReply {
  /** How many people have a phone with notifications on. */
  people?: number;
  sent?: number;
  failed?: number;
  removed?: number;
  match?: string;
}

/** What the page needs from outside. */
export type Environment = Pick<ServerCall, 'getToken' | 'request'>;

/** The server tries everybody's phones before it answers. */
const TIMEOUT_MS = 2 * MINUTE_MS;
const SIGN_IN_FIRST = SIGN_IN_SECURELY.replace('then try again', 'then come back');

const nobodyText = ({ audience, name }: Pick<Message, 'audience' | 'name'>): string => {
  if (audience === 'user') {
    return `"${name || '?'}" has no working phone, so no push went out. The message is saved in their Notifications list and they will see it when they open the app.`;
  }
  return audience === 'me'
    ? 'You have no phone with notifications on right now (a phone drops off the list when its notification is cancelled or its browser data is cleared). Open Settings > Phone notifications on this device, switch it on, then send again.'
    : 'Nobody has notifications on. Nothing was sent.';
};

/** What became of a message, in words for the screen. */
export const sentText = (
  { match, people = 0, sent = 0, failed = 0, removed = 0 }: SendPushReply,
  to: Pick<Message, 'audience' | 'name'>,
): string => {
  if (match && !sent) return `The sample for ${match} reached none of your devices.`;
  if (match) return `✓ Sample for ${match} sent to ${sent} of your device(s).`;
  if (!people) return nobodyText(to);
  const failures = failed ? ` · ${failed} failed (${removed} dead ones removed)` : '';
  const text = `Sent to ${sent} device(s) of ${counted(people, 'person', 'people')}${failures}.`;
  return sent ? `✓ ${text}` : text;
};

export type SendOutcome =
  | { ok: true; reply: SendPushReply }
  /** Without an answer, nobody knows whether it was sent. */
  | { ok: false; error: string; isLost: boolean };

export const sendPush = async (
  body: SendPushRequest,
  environment: Environment = {},
): Promise<SendOutcome> => {
  const ask = body.kind === 'people' ? askServer : askOnce;
  const answer = await ask('/api/send-push', {
    ...environment,
    body,
    timeoutMs: TIMEOUT_MS,
  });
  if (answer.ok && answer.body?.ok === true) return { ok: true, reply: answer.body };
  const error = answer.status === 401 && !answer.body ? SIGN_IN_FIRST : failureOf(answer);
  return { ok: false, error, isLost: answer.status === 0 };
};

/** An empty list if it can't be loaded. */
export const fetchPeople = async (environment?: Environment): Promise<PushPerson[]> => {
  const outcome = await sendPush({ kind: 'people' }, environment);
  const people: unknown = outcome.ok && outcome.reply.people;
  return Array.isArray(people) ? people : [];
};

/** Whether the last attempt to reach somebody's phones failed. */
export const isFailing = ({ lastOk = 0, lastFail = 0 }: PushPerson): boolean => lastFail > lastOk;

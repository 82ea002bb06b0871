import { isRecord } from '../../src/domain/base/isRecord';
import { pathSteps, type TreeNode } from '../../src/domain/base/jsonTree';
import { nodeText } from './nodes';
import { type Message, messageOf, type Parcel } from './parcels';
import type { Change } from './watches';

/** The words that the database's client and the server exchange. Both sides keep to one-letter names. */

export type Body = Readonly<Record<string, unknown>>;

export interface Answer {
  s: string;
  /** JSON, or a node of the tree. */
  d?: unknown;
  /** In place of it: a stored value that is in words already. */
  value?: string | Parcel;
}

export const OK: Answer = { s: 'ok', d: '' };
export const REFUSED: Answer = { s: 'permission_denied', d: 'Permission denied' };
export const STALE: Answer = { s: 'datastale', d: 'The stored value has changed' };
export const SERVER_FULL: Answer = { s: 'server_full', d: 'The memory of the server is full' };
export const DISK_FULL: Answer = { s: 'disk_full', d: 'The disk of the server is full' };
export const DAY_FULL: Answer = { s: 'day_full', d: 'There is no room for more today' };
export const TOO_MANY_TRIES: Answer = {
  s: 'too_many_tries',
  d: 'Too many tries. Wait a minute and try again.',
};
export const TOO_LONG: Answer = { s: 'too_big', d: 'The value is too long' };

/** Something that the real client never sends. */
export class BadRequest extends Error {}

const MAX_PATH = 1000;
/** The page asks for 60. Whoever could ask for any number would get other words for each. */
const MAX_LAST = 100;
/**
 * Only of what people write. In the football data, a child can be a league's whole season, which each change would put
 * into words anew for every client that watches.
 */
const LAST_OF = 'app_data';

export const stepsOf = (path: unknown): string[] => {
  const steps = typeof path === 'string' && path.length <= MAX_PATH ? pathSteps(path) : null;
  if (!steps) throw new BadRequest('Invalid path');
  return steps;
};

/** The one query that the app asks: the children with the highest keys. */
export interface LastQuery {
  last: number;
  tag: number;
  /** As the client sent it, to name the watch when the server has to end it. */
  asSent: Body;
}

export const queryOf = ({ p: path, q: asSent, t: tag }: Body): LastQuery | null => {
  if (!isRecord(asSent) || !Object.keys(asSent).length) return null;
  const { l: last, vf: side, i: index = '.key', ...more } = asSent;
  const isKnown =
    side === 'r' && index === '.key' && !Object.keys(more).length && stepsOf(path)[0] === LAST_OF;
  const count = Number.isInteger(last) ? Number(last) : 0;
  if (!isKnown || count < 1 || count > MAX_LAST) throw new BadRequest('Unknown query');
  return { last: count, tag: Number(tag), asSent };
};

export const helloText = (now: number, host: string, session: string): string =>
  JSON.stringify({ t: 'c', d: { t: 'h', d: { ts: now, v: '5', h: host, s: session } } });

export const PONG = JSON.stringify({ t: 'c', d: { t: 'o', d: {} } });

export const SIGN_IN_ENDED = JSON.stringify({
  t: 'd',
  d: { a: 'ac', b: { s: 'expired_token', d: 'The sign-in has ended' } },
});

const ENDING = '}}}';

const enclose = (before: string, value: string | Parcel, after = ENDING): Message =>
  typeof value === 'string' ? messageOf(before, value, after) : [before, value, after];

export const answerMessage = (request: number, { s, d, value }: Answer): Message => {
  const text = value ?? (d instanceof Map ? nodeText(d) : JSON.stringify(d ?? null));
  return enclose(`{"t":"d","d":{"r":${request},"b":{"s":${JSON.stringify(s)},"d":`, text);
};

export const watchEndedText = (path: string, query: LastQuery | null): string =>
  JSON.stringify({
    t: 'd',
    d: { a: 'c', b: { p: path, ...(query ? { q: [query.asSent] } : {}) } },
  });

const newsMessage = (action: string, path: string, value: string | Parcel, tag?: number): Message =>
  enclose(
    `{"t":"d","d":{"a":"${action}","b":{"p":${JSON.stringify(path)},"d":`,
    value,
    tag === undefined ? ENDING : `,"t":${tag}${ENDING}`,
  );

export const valueMessage = (path: string, value: string | Parcel, tag?: number): Message =>
  newsMessage('d', path, value, tag);

/** Some children have changed, all at once; the others are as they were. */
export const childrenMessage = (
  path: string,
  children: ReadonlyMap<string, TreeNode | null>,
  tag: number,
): Message => {
  const fields = [...children].map(([key, child]) => `${JSON.stringify(key)}:${nodeText(child)}`);
  return newsMessage('m', path, `{${fields.join(',')}}`, tag);
};

const spoken = new WeakMap<Change, Message>();

/** A change is put into words once, however many clients hear of it. */
export const changeMessage = (change: Change): Message => {
  const known = spoken.get(change);
  if (known) return known;
  const message = valueMessage(change.steps.join('/'), nodeText(change.after));
  spoken.set(change, message);
  return message;
};

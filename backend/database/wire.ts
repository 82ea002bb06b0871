import { isRecord } from '../../src/domain/base/isRecord';
import { pathSteps, type TreeNode } from '../../src/domain/base/jsonTree';
import { nodeText } from './nodes';
import type { Change } from './watches';

/** The words that the database's client and the server exchange. Both sides keep to one-letter names. */

export type Body = Readonly<Record<string, unknown>>;

export interface Answer {
  s: string;
  /** JSON, or a node of the tree. */
  d: unknown;
}

export const OK: Answer = { s: 'ok', d: '' };
export const REFUSED: Answer = { s: 'permission_denied', d: 'Permission denied' };
export const STALE: Answer = { s: 'datastale', d: 'The stored value has changed' };
export const DISK_FULL: Answer = { s: 'disk_full', d: 'The disk of the server is full' };
export const TOO_LONG: Answer = { s: 'too_big', d: 'The value is too long' };

/** Something that the real client never sends. */
export class BadRequest extends Error {}

const MAX_PATH = 1000;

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

export const queryOf = ({ q: asSent, t: tag }: Body): LastQuery | null => {
  if (!isRecord(asSent) || !Object.keys(asSent).length) return null;
  const { l: last, vf: side, i: index = '.key', ...more } = asSent;
  const known = side === 'r' && index === '.key' && !Object.keys(more).length;
  if (!known || !Number.isInteger(last) || Number(last) < 1) throw new BadRequest('Unknown query');
  return { last: Number(last), tag: Number(tag), asSent };
};

export const helloText = (now: number, host: string, session: string): string =>
  JSON.stringify({ t: 'c', d: { t: 'h', d: { ts: now, v: '5', h: host, s: session } } });

export const PONG = JSON.stringify({ t: 'c', d: { t: 'o', d: {} } });

export const SIGN_IN_ENDED = JSON.stringify({
  t: 'd',
  d: { a: 'ac', b: { s: 'expired_token', d: 'The sign-in has ended' } },
});

export const answerText = (request: number, { s, d }: Answer): string => {
  const value = d instanceof Map ? nodeText(d) : JSON.stringify(d ?? null);
  return `{"t":"d","d":{"r":${request},"b":{"s":${JSON.stringify(s)},"d":${value}}}}`;
};

export const watchEndedText = (path: string, query: LastQuery | null): string =>
  JSON.stringify({
    t: 'd',
    d: { a: 'c', b: { p: path, ...(query ? { q: [query.asSent] } : {}) } },
  });

const newsText = (action: string, path: string, value: string, tag?: number): string => {
  const tagged = tag === undefined ? '' : `,"t":${tag}`;
  return `{"t":"d","d":{"a":"${action}","b":{"p":${JSON.stringify(path)},"d":${value}${tagged}}}}`;
};

export const valueText = (path: string, node: TreeNode | null, tag?: number): string =>
  newsText('d', path, nodeText(node), tag);

/** Some children have changed, all at once; the others are as they were. */
export const childrenText = (
  path: string,
  children: ReadonlyMap<string, TreeNode | null>,
  tag: number,
): string => {
  const fields = [...children].map(([key, child]) => `${JSON.stringify(key)}:${nodeText(child)}`);
  return newsText('m', path, `{${fields.join(',')}}`, tag);
};

const spoken = new WeakMap<Change, Buffer>();

/** A change is put into words once, however many clients hear of it. */
export const changeMessage = (change: Change): Buffer => {
  const known = spoken.get(change);
  if (known) return known;
  const message = Buffer.from(valueText(change.steps.join('/'), change.after));
  spoken.set(change, message);
  return message;
};

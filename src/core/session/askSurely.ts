import { unlessLost } from '../line/line';
import { pageNow } from '../page/pageClock';
import { askOpenly, askServer, newKey, type ServerAnswer, type ServerCall } from './server';

/** Changes that the server makes for people. Only a lock has a road of its own. */

interface Change {
  /** By which the server knows it again. */
  key: string;
  /** When it was sent. */
  since: number;
}

const NOT_MADE: ServerAnswer = { status: 0, ok: false, body: null };
const UNCLEAR: ServerAnswer = {
  ...NOT_MADE,
  body: {
    ok: false,
    error: 'No answer came, so it may or may not have worked. Try again to find out.',
  },
};

const newChange = (): Change => ({ key: newKey(), since: pageNow() });

/**
 * What became of a change whose answer got lost; null if this server can't know. If it hasn't had the change by now, it
 * won't make it any more.
 */
const hearOf = async (
  { key, since }: Change,
  { request }: ServerCall,
): Promise<ServerAnswer | null> => {
  const question = askOpenly('/api/answer', { body: { key, since }, request });
  const { status, body } = await unlessLost(question).catch(() => NOT_MADE);
  if (!status) return UNCLEAR;
  if (body?.ok !== true) return null;
  return (body.answer as ServerAnswer | undefined) ?? NOT_MADE;
};

/** Asks for a change, and learns what became of it when only the answer gets lost. Never rejects. */
export const askSurely = async (
  path: string,
  call: ServerCall = {},
  ask = askServer,
  change = newChange(),
): Promise<ServerAnswer> => {
  // Only then is it certain that nothing arrives.
  if (globalThis.navigator?.onLine === false) return NOT_MADE;
  const answer = await ask(path, { ...call, key: change.key });
  return answer.status ? answer : ((await hearOf(change, call)) ?? UNCLEAR);
};

/** By path, the last change of which nobody knows whether it was made, and what was asked for. */
const unclear = new Map<string, Change & { wish: string }>();

/** The same for a change that must not be made twice: whoever presses again first hears of the first one. */
export const askOnce = async (
  path: string,
  call: ServerCall = {},
  ask = askServer,
): Promise<ServerAnswer> => {
  const wish = JSON.stringify(call.body);
  const before = unclear.get(path);
  const known = before?.wish === wish ? await hearOf(before, call) : null;
  if (known === UNCLEAR) return UNCLEAR;
  unclear.delete(path);
  if (known?.status) return known;
  const change = newChange();
  const answer = await askSurely(path, call, ask, change);
  if (answer === UNCLEAR) unclear.set(path, { ...change, wish });
  return answer;
};

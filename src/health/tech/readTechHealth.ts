import { askOpenly, type Request } from '../../core/line/serverCall';
import { idTokenOnDemand, isTokenOutOfReach } from '../../core/session/idToken';
import { isRecord } from '../../domain/base/isRecord';
import type { KeyLevel, ServerKeyRow } from '../../domain/health/keyStatus';
import { buildTechCards, type TechCard } from './techCards';

export interface TechEnv {
  secure: { getIdToken(): Promise<string | null> };
  fetch: Request;
}

export interface TechHealth {
  /** When the report was made, on the device's clock. */
  time: string;
  cards: TechCard[];
  keys: ServerKeyRow[] | null;
}

const NO_TOKEN = 'Press "Sign in securely" in Settings first, then come back.';
const NO_ANSWER = 'Could not reach the server. Check the connection and try again.';

const LEVELS: readonly unknown[] = ['needed', 'feature', 'optional'] satisfies KeyLevel[];

const readKeys = (stored: unknown): ServerKeyRow[] | null =>
  Array.isArray(stored)
    ? stored.filter(isRecord).map(({ name, level, what, set }) => ({
        name: String(name),
        level: LEVELS.includes(level) ? (level as KeyLevel) : 'optional',
        what: String(what ?? ''),
        set: set === true,
      }))
    : null;

const timeOfDay = (at: unknown): string =>
  new Date(at as string | number).toLocaleTimeString(undefined, {
    hour: '2-digit',
    minute: '2-digit',
  });

/** The server's report, or why there is none, in words for the screen. */
export const readTechHealth = async (env?: TechEnv): Promise<TechHealth | string> => {
  const token = await (env ? env.secure.getIdToken().catch(() => null) : idTokenOnDemand());
  if (!token) return !env && (await isTokenOutOfReach()) ? NO_ANSWER : NO_TOKEN;
  const { status, ok, body } = await askOpenly('/api/tech-health', {
    getToken: async () => token,
    request: env?.fetch,
  });
  if (!status) return NO_ANSWER;
  if (!ok || body?.ok !== true) {
    const error = typeof body?.error === 'string' && body.error;
    return error || `The server answered HTTP ${status} with no readable message.`;
  }
  return { time: timeOfDay(body.at), cards: buildTechCards(body), keys: readKeys(body.keys) };
};

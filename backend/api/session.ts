import { DAY_MS, MINUTE_MS } from '../../src/domain/base/time';
import type { SignInAnswer } from '../accounts/accounts';
import { newPassword, passwordFields } from '../accounts/passwords';
import { type MakeEndpoints, refuse, reply } from './endpoint';
import { createRateLimit } from './rateLimit';

/**
 * How many new accounts one address can make in what time, and when to come back. A whole school may share one; a
 * program would make thousands.
 */
const NEW_ACCOUNTS = [
  [300, 10 * MINUTE_MS, 'in ten minutes'],
  [600, DAY_MS, 'tomorrow'],
] as const;
/** Names, an address and a password. */
const MAX_JSON = 8 * 1024;

const answerOf = (answer: SignInAnswer): Response => {
  if ('token' in answer) return reply(answer);
  const { status, ...refusal } = answer;
  return reply(refusal, status);
};

/** Sign-in and registration. Both answer a token for the sign-in client, or why not. */
export const sessionEndpoints: MakeEndpoints = ({ accounts, database, clock }) => {
  /** Each step is tried for real. */
  const steps: Record<string, () => Promise<unknown>> = {
    database: () => database.write('server_private/sessioncheck', clock()),
    passwords: () => passwordFields(newPassword(), 'check'),
  };

  const limits = NEW_ACCOUNTS.map(
    ([most, ms, later]) => [createRateLimit(most, ms, Date.now), later] as const,
  );

  const problemOf = async (step: () => Promise<unknown>): Promise<string> => {
    try {
      await step();
      return 'ok';
    } catch (error) {
      return error instanceof Error ? error.message : 'failed';
    }
  };

  const check = async (): Promise<object> => {
    const results = await Promise.all(
      Object.entries(steps).map(async ([name, step]) => [name, await problemOf(step)]),
    );
    const ok = results.every(([, result]) => result === 'ok');
    return { ok, node: process.version, steps: Object.fromEntries(results) };
  };
  let checking: Promise<object> | null = null;

  return [
    {
      method: 'GET',
      path: '/api/session',
      answer: async () => {
        // Everybody who asks in the meantime gets the same answer.
        checking ??= check().finally(() => {
          checking = null;
        });
        return reply(await checking);
      },
    },
    {
      method: 'POST',
      path: '/api/session',
      maxJson: MAX_JSON,
      answer: async ({ body, address }) => {
        if (body.action !== 'register') {
          return answerOf(await accounts.signIn(body.username, body.password, address));
        }
        const [, later] = limits.find(([mayRegister]) => !mayRegister(address)) ?? [];
        return later
          ? refuse(429, `Too many new accounts. Please try again ${later}.`)
          : answerOf(await accounts.register(body, address));
      },
    },
  ];
};

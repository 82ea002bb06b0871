import type { SignInAnswer } from '../accounts/accounts';
import { newPassword, passwordFields } from '../accounts/passwords';
import { type MakeEndpoints, reply } from './endpoint';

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
    passwords: () => passwordFields(newPassword()),
  };

  const problemOf = async (step: () => Promise<unknown>): Promise<string> => {
    try {
      await step();
      return 'ok';
    } catch (error) {
      return error instanceof Error ? error.message : 'failed';
    }
  };

  return [
    {
      method: 'GET',
      path: '/api/session',
      answer: async () => {
        const results = await Promise.all(
          Object.entries(steps).map(async ([name, step]) => [name, await problemOf(step)]),
        );
        const ok = results.every(([, result]) => result === 'ok');
        return reply({ ok, node: process.version, steps: Object.fromEntries(results) });
      },
    },
    {
      method: 'POST',
      path: '/api/session',
      answer: async ({ body, address }) =>
        answerOf(
          body.action === 'register'
            ? await accounts.register(body)
            : await accounts.signIn(body.username, body.password, address),
        ),
    },
  ];
};

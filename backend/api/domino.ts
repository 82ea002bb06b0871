import { type Caller, holdsRole, isBanned, ROLES } from '../database/caller';
import type { TableAnswer, Tables } from '../tables/tables';
import { type Call, type MakeEndpoints, reply } from './endpoint';

type Action = (
  tables: Tables,
  name: string,
  body: Call['body'],
) => TableAnswer | Promise<TableAnswer>;

const ACTIONS = new Map<unknown, Action>([
  ['create', (tables, name, { cfg }) => tables.create(name, cfg)],
  ['join', (tables, name, { code }) => tables.join(name, code)],
  ['mine', (tables, name) => tables.mine(name)],
  ['cmd', (tables, name, { roomId, cmd }) => tables.command(name, roomId, cmd)],
]);

/** Tables with friends. Errors are ids, for which the game has texts, so they come with status 200. */
export const dominoEndpoints: MakeEndpoints = ({ database, tables }) => {
  const mayPlay = (caller: Caller): boolean =>
    !isBanned(database, caller.name) && ROLES.some(role => holdsRole(database, caller, role));

  return [
    {
      method: 'GET',
      path: '/api/domino',
      answer: () => reply({ ok: true, engine: true, stage: 'beta' }),
    },
    {
      method: 'POST',
      path: '/api/domino',
      who: 'in',
      answersBanned: true,
      answer: async ({ caller, body }) => {
        if (!mayPlay(caller!)) return reply({ ok: false, error: 'not_allowed' });
        const act = ACTIONS.get(body.action);
        return reply(
          act ? await act(tables, caller!.name, body) : { ok: false, error: 'request_failed' },
        );
      },
    },
  ];
};

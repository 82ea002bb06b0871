import { randomUUID } from 'node:crypto';
import { toList } from '../../src/domain/base/toList';
import type { Match } from '../../src/domain/match/match';
import { canPredict } from '../../src/domain/match/matchStates';
import type { Database } from '../database/database';
import { type ApiWorld, type MakeEndpoints, reply } from './endpoint';

/** What it is, at which place, and which value. */
type Write = readonly [what: string, path: string, value: unknown];

const FIXTURES = 'cache_v2/fixtures';

const findOpenMatch = ({ keys, read }: Database, now: number): Match | null => {
  for (const league of keys(FIXTURES)) {
    const matches = toList<Match>(read(`${FIXTURES}/${league}/data`));
    const open = matches.find(match => canPredict(match, null, now));
    if (open) return { ...open, leagueId: Number(league) };
  }
  return null;
};

/** What only the server may say about a person. */
const forgedWrites = (user: string, match: string, now: number): Write[] => {
  const pick = `${user}/predictions/${match}`;
  return [
    ['a locked pick', `${pick}/confirmed`, true],
    ['the time of a lock', `${pick}/lockedAt`, now],
    ['a result', `${pick}/result`, 'correct'],
    ['points for a pick', `${pick}/ppEarned`, 50],
    [
      'a whole settled pick',
      pick,
      { choice: 'W', confirmed: true, result: 'correct', ppEarned: 50 },
    ],
    ['bonus points', `${user}/bonusPP`, 500],
    ['loyalty points', `${user}/loyaltyPoints`, 500],
  ];
};

const normalWrites = (name: string, user: string, match: Match | null, now: number): Write[] => [
  ['leagues', `${user}/leagues`, [2021]],
  ['a followed club', `${user}/follows/57`, { goals: true }],
  ['a kind of alert', `${user}/notifPrefs/results`, true],
  ['a profile', `app_data/profiles/${name}`, { bio: 'check', ts: now }],
  [
    'a chat message',
    `app_data/matchchat/__check/k${now.toString(36)}`,
    { user: name, text: 'check', ts: now },
  ],
  ...(match
    ? [['a pick before kick-off', `${user}/predictions/${match.id}/choice`, 'W'] as const]
    : []),
];

/** Tries forged writes and normal ones as a person who does not exist, by the rules that hold for every phone. */
const proveRules = async ({ database, rehearseWrite, clock }: ApiWorld): Promise<object> => {
  const now = clock();
  const name = `__${randomUUID().slice(0, 8)}`;
  const user = `app_data/users/${name}`;
  const match = findOpenMatch(database, now);
  const tryAll = async (writes: readonly Write[]) => {
    const taken: string[] = [];
    const refused: string[] = [];
    for (const [what, path, value] of writes) {
      const isTaken = await rehearseWrite({ name, rights: {} }, path, value);
      (isTaken ? taken : refused).push(what);
    }
    return { taken, refused };
  };
  // Rights are judged without storing anything, so a full disk would go unseen.
  const error = await database.write('server_private/rulescheck', now).then(
    () => null,
    (problem: Error) => problem.message,
  );
  const forged = await tryAll(forgedWrites(user, String(match?.id ?? 1), now));
  const normal = await tryAll(normalWrites(name, user, match, now));
  return {
    accepted: forged.taken,
    refused: forged.refused,
    allowedOk: normal.taken,
    allowedBlocked: normal.refused,
    ...(error === null ? {} : { error }),
  };
};

/** Whether the access rules still hold back what would be cheating, and let through what people do. */
export const rulesCheckEndpoints: MakeEndpoints = world => [
  {
    method: 'POST',
    path: '/api/rules-check',
    who: 'owner',
    answer: async () => reply(await proveRules(world)),
  },
];

import { childrenOf } from '../../domain/base/childrenOf';
import type { DbAdapter } from '../../domain/base/dbAdapter';
import { cleanText, requireName } from '../../domain/base/idRules';
import { isPermissionDenied } from '../../domain/base/isPermissionDenied';
import { isRecord } from '../../domain/base/isRecord';
import { toList } from '../../domain/base/toList';
import {
  LEAGUE_CODE_ALPHABET,
  LEAGUE_CODE_LENGTH,
  MAX_LEAGUE_MEMBERS,
  MAX_LEAGUE_NAME,
  MAX_LEAGUES_PER_USER,
} from '../../domain/people/friendLeagues';
import type { BoardRow } from '../../domain/picks/rankUsers';

const REST = 'cache_v2/boardrest';
const CODE_TRIES = 5;
const FULL = 'That league is full.';
const TOO_MANY = `You can be in ${MAX_LEAGUES_PER_USER} leagues at most.`;

/** A small private table of friends. */
export interface FriendLeague {
  code: string;
  name: string;
  owner: string;
  members: string[];
}

export const makeLeagueCode = (random = Math.random): string =>
  Array.from(
    { length: LEAGUE_CODE_LENGTH },
    () => LEAGUE_CODE_ALPHABET[Math.floor(random() * LEAGUE_CODE_ALPHABET.length)],
  ).join('');

/** A code as somebody typed it: small letters, blanks and dashes don't matter. */
export const normalizeLeagueCode = (typed: unknown): string =>
  String(typed ?? '')
    .toUpperCase()
    .replace(/[^A-Z0-9]/g, '')
    .slice(0, LEAGUE_CODE_LENGTH);

const leaguePath = (code: string): string => `app_data/friendleagues/${code}`;
const minePath = (user: string): string => `app_data/myleagues/${requireName(user)}`;

/** The global board and the friends' leagues. */
export const createBoardStore = (db: DbAdapter) => {
  const myCodes = async (user: string): Promise<string[]> =>
    childrenOf(await db.get(minePath(user))).map(([code]) => code);

  const checkRoom = async (user: string): Promise<void> => {
    if ((await myCodes(user)).length >= MAX_LEAGUES_PER_USER) throw new Error(TOO_MANY);
  };

  const fetchLeague = async (typed: string): Promise<FriendLeague | null> => {
    const code = normalizeLeagueCode(typed);
    const league = code.length === LEAGUE_CODE_LENGTH ? await db.get(leaguePath(code)) : null;
    if (!isRecord(league)) return null;
    return {
      code,
      name: cleanText(league.name, MAX_LEAGUE_NAME) || 'League',
      owner: String(league.owner ?? ''),
      members: childrenOf(league.members).map(([name]) => name),
    };
  };

  const addMember = async (user: string, code: string): Promise<void> => {
    try {
      await db.set(`${leaguePath(code)}/members/${user}`, Date.now());
    } catch (error) {
      // Somebody else may have taken the last place since the league was read.
      const league = isPermissionDenied(error) ? await fetchLeague(code) : null;
      throw league && league.members.length >= MAX_LEAGUE_MEMBERS ? new Error(FULL) : error;
    }
  };

  return {
    fetchBoard: async (): Promise<{ rows: BoardRow[]; ts: number }> => {
      const board = await db.get('cache_v2/leaderboard');
      const { rows, ts } = isRecord(board) ? board : {};
      return { rows: toList<BoardRow>(rows), ts: Number(ts) || 0 };
    },

    /** Those of these people who stand below the board, and how many players there are in all. */
    fetchRest: async (names: readonly string[]): Promise<{ rows: BoardRow[]; players: number }> => {
      const [players, ...rows] = await Promise.all([
        db.get(`${REST}/players`),
        ...names.map(name => db.get(`${REST}/rows/${requireName(name)}`)),
      ]);
      const found = rows.filter(isRecord) as unknown[] as BoardRow[];
      return { rows: found, players: Number(players) || 0 };
    },

    myCodes,
    fetchLeague,

    create: async (user: string, typed: string): Promise<{ code: string; name: string }> => {
      const mine = minePath(user);
      const name = cleanText(typed, MAX_LEAGUE_NAME);
      if (!name) throw new Error('Give the league a name.');
      await checkRoom(user);
      const created = Date.now();
      const league = { name, owner: user, created, members: { [user]: created } };
      for (let tries = 0; tries < CODE_TRIES; tries += 1) {
        const code = makeLeagueCode();
        if (!(await db.createIfAbsent(leaguePath(code), league))) continue;
        await db.set(`${mine}/${code}`, true);
        return { code, name };
      }
      throw new Error('Could not make a free code. Try again.');
    },

    /** Answers the league as it was before. */
    join: async (user: string, typed: string): Promise<FriendLeague> => {
      const mine = minePath(user);
      const league = await fetchLeague(typed);
      if (!league) throw new Error('No league with that code.');
      if (!league.members.includes(user)) {
        if (league.members.length >= MAX_LEAGUE_MEMBERS) throw new Error(FULL);
        await checkRoom(user);
        await addMember(user, league.code);
      }
      await db.set(`${mine}/${league.code}`, true);
      return league;
    },

    leave: async (user: string, typed: string): Promise<void> => {
      const mine = minePath(user);
      const code = normalizeLeagueCode(typed);
      if (code.length !== LEAGUE_CODE_LENGTH) return;
      await db.set(`${leaguePath(code)}/members/${user}`, null);
      await db.set(`${mine}/${code}`, null);
    },
  };
};

export type BoardStore = ReturnType<typeof createBoardStore>;

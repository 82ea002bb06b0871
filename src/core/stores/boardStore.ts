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
import { withHeadStart } from '../line/headStart';
import { unlessLost } from '../line/line';
import { readToSave } from '../line/whileHere';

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

/** Cleans up a typed code: lower case, spaces and dashes don't matter. */
export const normalizeLeagueCode = (typed: unknown): string =>
  String(typed ?? '')
    .toUpperCase()
    .replace(/[^A-Z0-9]/g, '')
    .slice(0, LEAGUE_CODE_LENGTH);

const leaguePath = (code: string): string => `app_data/friendleagues/${code}`;
const minePath = (user: string): string => `app_data/myleagues/${requireName(user)}`;

/** The global board and the friends' leagues. */
export const createBoardStore = (db: DbAdapter) => {
  const toShow = (path: string): Promise<unknown> => unlessLost(db.get(path));
  const toSave = (path: string): Promise<unknown> => readToSave(db, path);

  const checkRoom = async (user: string): Promise<void> => {
    const codes = childrenOf(await toSave(minePath(user)));
    if (codes.length >= MAX_LEAGUES_PER_USER) throw new Error(TOO_MANY);
  };

  const findLeague = async (typed: string, read = toSave): Promise<FriendLeague | null> => {
    const code = normalizeLeagueCode(typed);
    const league = code.length === LEAGUE_CODE_LENGTH ? await read(leaguePath(code)) : null;
    if (!isRecord(league)) return null;
    return {
      code,
      name: cleanText(league.name, MAX_LEAGUE_NAME) || 'League',
      owner: String(league.owner ?? ''),
      members: childrenOf(league.members).map(([name]) => name),
    };
  };

  const setMark = (user: string, code: string, value: true | null): Promise<void> =>
    db.set(`${minePath(user)}/${code}`, value);

  /** Both sides of a membership are sent together: if the line broke in between, half of it would be left. */
  const setMember = async (user: string, code: string, since: number | null): Promise<void> => {
    await Promise.all([
      db.set(`${leaguePath(code)}/members/${user}`, since),
      setMark(user, code, since === null ? null : true),
    ]);
  };

  const addMember = async (user: string, code: string): Promise<void> => {
    try {
      await setMember(user, code, Date.now());
    } catch (error) {
      if (!isPermissionDenied(error)) throw error;
      await setMark(user, code, null);
      // Somebody else may have taken the last place after the league was read.
      const league = await findLeague(code);
      throw league && league.members.length >= MAX_LEAGUE_MEMBERS ? new Error(FULL) : error;
    }
  };

  const board = withHeadStart(async (): Promise<{ rows: BoardRow[]; ts: number }> => {
    const stored = await db.get('cache_v2/leaderboard');
    const { rows, ts } = isRecord(stored) ? stored : {};
    return { rows: toList<BoardRow>(rows), ts: Number(ts) || 0 };
  });

  return {
    fetchBoard: board.ask,

    /** For the tap that opens the board: `fetchBoard` then uses the answer that is already on its way. */
    askForBoard: async (): Promise<void> => board.askAhead(),

    /** Which of these people are further down than the board shows, and how many players there are in all. */
    fetchRest: async (names: readonly string[]): Promise<{ rows: BoardRow[]; players: number }> => {
      const [players, ...rows] = await Promise.all([
        db.get(`${REST}/players`),
        ...names.map(name => db.get(`${REST}/rows/${requireName(name)}`)),
      ]);
      const found = rows.filter(isRecord) as unknown[] as BoardRow[];
      return { rows: found, players: Number(players) || 0 };
    },

    myCodes: async (user: string): Promise<string[]> =>
      childrenOf(await toShow(minePath(user))).map(([code]) => code),
    fetchLeague: (code: string): Promise<FriendLeague | null> => findLeague(code, toShow),

    create: async (user: string, typed: string): Promise<{ code: string; name: string }> => {
      requireName(user);
      const name = cleanText(typed, MAX_LEAGUE_NAME);
      if (!name) throw new Error('Give the league a name.');
      await checkRoom(user);
      const created = Date.now();
      const league = { name, owner: user, created, members: { [user]: created } };
      for (let tries = 0; tries < CODE_TRIES; tries += 1) {
        const code = makeLeagueCode();
        const [isNew] = await Promise.all([
          db.createIfAbsent(leaguePath(code), league),
          setMark(user, code, true),
        ]);
        if (isNew) return { code, name };
        await setMark(user, code, null);
      }
      throw new Error('Could not make a free code. Try again.');
    },

    /** Returns the league as it was before. */
    join: async (user: string, typed: string): Promise<FriendLeague> => {
      requireName(user);
      const league = await findLeague(typed);
      if (!league) throw new Error('No league with that code.');
      if (league.members.includes(user)) {
        await setMark(user, league.code, true);
        return league;
      }
      if (league.members.length >= MAX_LEAGUE_MEMBERS) throw new Error(FULL);
      await checkRoom(user);
      await addMember(user, league.code);
      return league;
    },

    leave: async (user: string, typed: string): Promise<void> => {
      const code = normalizeLeagueCode(typed);
      if (code.length === LEAGUE_CODE_LENGTH) await setMember(requireName(user), code, null);
    },
  };
};

export type BoardStore = ReturnType<typeof createBoardStore>;

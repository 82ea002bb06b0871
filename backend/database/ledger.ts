import { getHeapStatistics } from 'node:v8';
import { DAY_MS } from '../../src/domain/base/time';
import { isOwner, type Person, ROLES } from './caller';
import { type Answer, DAY_FULL, SERVER_FULL } from './wire';

/**
 * How the server is shared, so that nobody waits long because somebody else asks for much:
 * 1. time on its one thread: whoever has used the least of it comes first (`turns`), and long jobs pause (`breathe`);
 * 2. slow work beside that thread, such as passwords and pictures: by turns, too (`fairQueue`);
 * 3. memory for what is on its way: for what people send (`intake`), and for what they don't read (`outlet`);
 * 4. room for what is stored: by day (`store` below), and by kind (`amounts`);
 * 5. how often: requests at once (`oneByOne`), new accounts, letters and reports (`rateLimit`), passwords (`tries`).
 */

/** How much of it somebody uses, however many lines, records or accounts they use it with. */
export interface Account {
  /** How many pay with it at this moment. */
  payers: number;
  /** In seconds: when only 1 ms is left of the time they used, which counts half after each second. */
  restedAt: number;
  /** Bytes that they have not taken yet. */
  untaken: number;
  /** Bytes that they have added to what is stored, on that day. */
  added: number;
  day: number;
}

/** Whoever has a line pays twice: with their address, and in it as the person they are, or as one unknown line. */
export interface Payer {
  readonly address: Account;
  readonly own: Account;
}

const KB = 1024;
const MB = 1024 * KB;
/** Bytes that a line may have waiting: fewer where all lines of its account have many. */
const WAITING = { line: MB, lineInCrowd: 64 * KB, crowd: 32 * MB };
/** From then on, lines that read nothing are closed. */
const FLOOD = 128 * MB;

const untakenInAll = ({ address, own }: Payer): number => Math.max(address.untaken, own.untaken);

export const mostUntaken = (payer: Payer): number =>
  untakenInAll(payer) > WAITING.crowd ? WAITING.lineInCrowd : WAITING.line;

export const isFlooded = (payer: Payer): boolean => untakenInAll(payer) > FLOOD;

export interface Ledger {
  /** To be closed again with `leave`. */
  join(address: string, name?: string): Payer;
  leave(payer: Payer): void;
  /** Notes what is about to be stored, or answers why there is no room for it. */
  store(payer: Payer, person: Person, added: number): Answer | null;
  /** Lets go of those who have used nothing lately. */
  tidy(): void;
}

/**
 * Bytes that may be added in a day. A player has a picture and talks all evening; an editor uploads hundreds of
 * pictures. A whole school may share an address, on its first day and through a match evening. A restart forgets what
 * was added: only the owner can make one, and the memory has a limit of its own.
 */
const DAILY = { player: 2_000_000, editor: 100_000_000, address: 100_000_000 };

/** Everything that is stored lies in memory. With more than this share of it, the server might not start again. */
const MOST_MEMORY = 0.45;
/** Pictures stop first: people go on talking. */
const LONG = 1000;
const LONG_SHARE = 0.8;
/** A pick, a follow and the like always find room, whatever others have stored. */
const SMALL = 250;

const MEMORY_IS_FULL =
  'People can no longer save everything: more is stored than this server could load again. Start it with more memory, such as NODE_OPTIONS=--max-old-space-size=4096 for 4 GB.';

const newAccount = (): Account => ({
  payers: 0,
  restedAt: Number.NEGATIVE_INFINITY,
  untaken: 0,
  added: 0,
  day: 0,
});

/** Also for those who have used nothing yet: one infinity minus another is no number. */
const compare = (a: number, b: number): number => (a < b ? -1 : a > b ? 1 : 0);

/** Notes time that was used, in ms. */
export const spend = ({ address, own }: Payer, ms: number): void => {
  const now = performance.now() / 1000;
  for (const account of [address, own]) {
    const left = 2 ** (account.restedAt - now);
    account.restedAt = now + Math.log2(left + ms);
  }
};

/** Sorts by turns: the less used address first, and behind the same one whoever has used less of their own. */
export const inOrder = (a: Payer, b: Payer): number =>
  compare(a.address.restedAt, b.address.restedAt) || compare(a.own.restedAt, b.own.restedAt);

export const createLedger = (
  /** Bytes of everything that is stored. */
  stored: () => number,
  clock = Date.now,
  memory = getHeapStatistics().heap_size_limit,
): Ledger => {
  const accounts = new Map<string, Account>();
  let isWarned = false;

  const accountOf = (whose: string): Account => {
    const account = accounts.get(whose) ?? newAccount();
    accounts.set(whose, account);
    return account;
  };

  const today = (): number => Math.floor(clock() / DAY_MS);

  const addedToday = (account: Account): number => {
    const day = today();
    if (account.day !== day) Object.assign(account, { day, added: 0 });
    return account.added;
  };

  return {
    join: (address, name) => {
      const payer = {
        address: accountOf(`address ${address}`),
        own: name === undefined ? newAccount() : accountOf(`person ${name}`),
      };
      payer.address.payers += 1;
      payer.own.payers += 1;
      return payer;
    },
    leave: ({ address, own }) => {
      address.payers -= 1;
      own.payers -= 1;
    },
    store: ({ address, own }, person, added) => {
      const most = memory * MOST_MEMORY * (added > LONG ? LONG_SHARE : 1);
      if (added > SMALL && stored() + added > most) {
        if (!isWarned) console.warn(MEMORY_IS_FULL);
        isWarned = true;
        return SERVER_FULL;
      }
      if (isOwner(person)) return null;
      const isEditor = ROLES.some(role => person.rights[role]);
      const bills: [Account, number][] = [[own, isEditor ? DAILY.editor : DAILY.player]];
      // Whom the owner trusts uses up nobody else's room.
      if (!isEditor)
        bills.push([address, added > SMALL ? DAILY.address : Number.POSITIVE_INFINITY]);
      const hasRoom = bills.every(([account, most]) => addedToday(account) + added <= most);
      if (added > 0 && !hasRoom) return DAY_FULL;
      // What is taken away makes room again, but no more than there was.
      for (const [account] of bills) account.added = Math.max(0, account.added + added);
      return null;
    },
    tidy: () => {
      const now = performance.now() / 1000;
      for (const [whose, account] of accounts) {
        const isIdle = !account.payers && account.restedAt <= now;
        if (isIdle && !addedToday(account)) accounts.delete(whose);
      }
    },
  };
};

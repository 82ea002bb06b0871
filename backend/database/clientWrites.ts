import { isRecord } from '../../src/domain/base/isRecord';
import type { Access } from './access';
import type { Amounts } from './amounts';
import type { Caller, Person } from './caller';
import type { Put } from './journalLines';
import type { LeagueCodes } from './leagueCodes';
import { type LeftWrite, type LeftWrites, putOf } from './leftWrites';
import { nodeHash, nodeSize } from './nodes';
import type { TreeStore } from './treeStore';
import {
  type Answer,
  BadRequest,
  type Body,
  OK,
  REFUSED,
  STALE,
  stepsOf,
  TOO_MANY_TRIES,
} from './wire';

interface World {
  tree: TreeStore;
  access: Access;
  amounts: Amounts;
  leagueCodes: LeagueCodes;
  leftWrites: LeftWrites;
  clock(): number;
  session: string;
  /** Whoever is signed in at this moment. */
  caller(): Caller | null;
  /** Notes how much somebody is about to store, or answers why there is no room for it. */
  store(person: Person, added: number): Answer | null;
}

interface ClientWrites {
  /** A refusal comes at once, an acceptance when it lies on the disk. */
  put(body: Body): Answer | Promise<Answer>;
  /** Several fields of a place, judged one after the other, all of them or none. */
  merge(body: Body): Answer | Promise<Answer>;
  /** The same two, to happen when the connection is lost; judged now, and again then. */
  leavePut(body: Body): Promise<Answer>;
  leaveMerge(body: Body): Promise<Answer>;
  cancelLeft(body: Body): Promise<Answer>;
  /** To be called when the connection is lost: what was left to be written happens. */
  lost(): Promise<void>;
}

interface Wish {
  path: string;
  value: unknown;
}

/** The page changes a handful of fields at once. */
const MOST_FIELDS = 50;

const wholeValue = ({ p, d }: Body): Wish[] => [{ path: stepsOf(p).join('/'), value: d }];

const fieldValues = ({ p, d }: Body): Wish[] => {
  if (!isRecord(d)) throw new BadRequest('Fields expected');
  const fields = Object.entries(d);
  if (fields.length > MOST_FIELDS) throw new BadRequest('Too many fields at once');
  const top = stepsOf(p);
  return fields.map(([key, value]) => ({
    path: stepsOf([...top, key].join('/')).join('/'),
    value,
  }));
};

export const createClientWrites = ({
  tree,
  access,
  amounts,
  leagueCodes,
  leftWrites,
  clock,
  session,
  caller,
  store,
}: World): ClientWrites => {
  /** Whether there is something else than the client has seen. To be asked only for places that it may write. */
  const hasChanged = (steps: readonly string[], seen: unknown): boolean => {
    if (seen === undefined) return false;
    const node = tree.node(steps);
    // "Nothing there yet" needs no look at what is there.
    return seen === '' ? node !== null : nodeHash(node) !== seen;
  };

  const write = ({ p, h: seen }: Body, wishes: readonly Wish[]): Answer | Promise<Answer> => {
    const who = caller();
    // Before any look at what is stored: a big place takes long to compare.
    const isOpen = wishes.every(({ path }) => access.isWriter(who, stepsOf(path)));
    if (!isOpen) return REFUSED;
    if (wishes.some(({ path }) => leagueCodes.mustWait(who, stepsOf(path)))) return TOO_MANY_TRIES;
    const steps = stepsOf(p);
    const isStale = hasChanged(steps, seen);
    // Who may read the value is told that it has changed, and tries again on the new one.
    if (isStale && access.mayRead(who, steps)) return STALE;
    const puts = wishes.map(wish => putOf(tree, wish, clock()));
    if (isStale || !who) return REFUSED;
    let added = 0;
    let noRoom: Answer | null = null;
    const allows = (put: Put): boolean => {
      if (!access.mayWrite(who, put.steps, put.node) || !amounts.takes(who.name, put)) return false;
      added += nodeSize(put.node) - nodeSize(tree.node(put.steps));
      // Only what is allowed as a whole is stored, and counts.
      if (put === puts.at(-1)) noRoom = store(who, added);
      return !noRoom;
    };
    return tree.put(puts, allows).then(
      isDone => (isDone ? OK : (noRoom ?? REFUSED)),
      error => {
        // The disk has refused it.
        if (added > 0) store(who, -added);
        throw error;
      },
    );
  };

  /** Bytes that take up room until they happen. */
  let left = 0;

  const leave = async (wishes: readonly Wish[]): Promise<Answer> => {
    const who = caller();
    const by = who && { name: who.name, rights: who.rights };
    const writes = wishes.map((wish): LeftWrite => ({ ...wish, by }));
    const size = JSON.stringify(writes).length;
    const noRoom = by && store(by, size);
    if (noRoom) return noRoom;
    left += size;
    return (await leftWrites.add(session, writes)) ? OK : REFUSED;
  };

  return {
    put: body => write(body, wholeValue(body)),
    merge: body => write(body, fieldValues(body)),
    leavePut: async body => leave(wholeValue(body)),
    leaveMerge: async body => leave(fieldValues(body)),
    cancelLeft: async body => {
      await leftWrites.cancel(session, stepsOf(body.p).join('/'));
      return OK;
    },
    lost: async () => {
      const who = caller();
      if (who) store(who, -left);
      await leftWrites.happen(session);
    },
  };
};

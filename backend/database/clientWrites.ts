import { isRecord } from '../../src/domain/isRecord';
import type { Put } from './journal';
import { type LeftWrite, type LeftWrites, putOf } from './leftWrites';
import { nodeHash } from './nodes';
import type { TreeStore } from './treeStore';
import { type Answer, BadRequest, type Body, OK, REFUSED, STALE, stepsOf } from './wire';

/** The rights of whoever is signed in at this moment. */
export interface Rights {
  mayRead(steps: readonly string[]): boolean;
  mayWrite(put: Put): boolean;
}

export interface ClientWrites {
  put(body: Body): Promise<Answer>;
  /** Several fields of a place, each judged alone, all of them or none. */
  merge(body: Body): Promise<Answer>;
  /** The same two, to happen when the connection is lost; judged now. */
  leavePut(body: Body): Promise<Answer>;
  leaveMerge(body: Body): Promise<Answer>;
  cancelLeft(body: Body): Promise<Answer>;
}

const LEAVING_PLACES = ['game_domino/presence/', 'app_data/games/'];

const wholeValue = ({ p, d }: Body): LeftWrite[] => [{ path: stepsOf(p).join('/'), value: d }];

const fieldValues = ({ p, d }: Body): LeftWrite[] => {
  if (!isRecord(d)) throw new BadRequest('Fields expected');
  const top = stepsOf(p);
  return Object.entries(d).map(([key, value]) => ({
    path: [...top, ...stepsOf(key)].join('/'),
    value,
  }));
};

export const createClientWrites = (
  tree: TreeStore,
  left: LeftWrites,
  session: string,
  rights: Rights,
  clock: () => number,
): ClientWrites => {
  const putsOf = (values: readonly LeftWrite[]): Put[] =>
    values.map(value => putOf(tree, value, clock()));

  const hasChanged = ({ p, h: seen }: Body): boolean => {
    if (seen === undefined) return false;
    const node = tree.node(stepsOf(p));
    // "Nothing there yet" needs no look at what is there.
    return seen === '' ? node !== null : nodeHash(node) !== seen;
  };

  const write = async (body: Body, values: readonly LeftWrite[]): Promise<Answer> => {
    const stale = hasChanged(body);
    // Who may read the value is told that it has changed, and tries again on the new one.
    if (stale && rights.mayRead(stepsOf(body.p))) return STALE;
    const puts = putsOf(values);
    if (!puts.every(rights.mayWrite)) return REFUSED;
    if (stale) return STALE;
    await tree.put(puts);
    return OK;
  };

  /** Nobody judges a left write again when it happens, so only games may leave one: rights there don't change with time. */
  const mayLeave = (put: Put): boolean =>
    LEAVING_PLACES.some(place => put.steps.join('/').startsWith(place)) && rights.mayWrite(put);

  const leave = async (values: readonly LeftWrite[]): Promise<Answer> => {
    if (!putsOf(values).every(mayLeave)) return REFUSED;
    await left.add(session, values);
    return OK;
  };

  return {
    put: async body => write(body, wholeValue(body)),
    merge: async body => write(body, fieldValues(body)),
    leavePut: async body => leave(wholeValue(body)),
    leaveMerge: async body => leave(fieldValues(body)),
    cancelLeft: async body => {
      await left.cancel(session, stepsOf(body.p).join('/'));
      return OK;
    },
  };
};

import type { TreeNode } from '../../src/domain/base/jsonTree';
import { HOUR_MS } from '../../src/domain/base/time';
import { MAX_LEAGUES_PER_USER } from '../../src/domain/people/friendLeagues';
import { type RoomControl, roomCooldown } from '../../src/domain/rooms/roomWindow';
import { TEST } from './conditions';
import type { Database } from './database';
import type { Put } from './journalLines';
import type { TreeStore } from './treeStore';

/** At most this many new ones within this many ms. */
type Pace = readonly [times: number, ms: number];

type AmountRow = readonly [
  place: string,
  most: number | null,
  pace?: Pace | ((read: Database['read'], place: readonly string[]) => Pace | null),
];

/** What leaves a phone at the right pace may arrive a little closer together. */
const LEEWAY_MS = 1000;

const slowMode = (read: Database['read'], [, , room]: readonly string[]): Pace | null => {
  // The app's own check writes there, and nobody reads it.
  if (room === TEST) return null;
  const control = read(`app_data/roomcontrol/${room}`) as RoomControl | null;
  return [1, roomCooldown(control) - LEEWAY_MS];
};

/**
 * How many of what one person may have, and how often a new one. `$own` stands for the person's name, `@own` for
 * every key whose `user` is that person, `*` for any key: all such places count together. Other open steps, such as
 * `$room`, are the one that is written to.
 */
const AMOUNTS: readonly AmountRow[] = [
  ['app_data/users/$own/follows/*', 500],
  ['app_data/users/$own/notifPrefs/*', 40],
  ['app_data/push/$own/*', 20],

  ['app_data/playerfollows/$own/*', 500],
  ['app_data/playerfans/*/$own', 500],
  ['app_data/social/players/*/ratings/$own', 1000],
  ['app_data/social/players/*/comments/@own', 1000],
  ['app_data/social/players/$player/comments/@own', 100, [1, 3000]],
  ['app_data/social/players/*/reports/*/$own', 300],

  ['app_data/friendleagues/*/members/$own', MAX_LEAGUES_PER_USER],
  ['app_data/myleagues/$own/*', MAX_LEAGUES_PER_USER],

  // A report's first words don't say whose they are.
  ['app_data/reports/*/meta', null, [50, HOUR_MS]],
  ['app_data/reports/*/by/$own', 300],
  ['app_data/photoreports/*/by/$own', 200],

  // One every sixteen seconds, from the opening of a match's room to its end.
  ['app_data/matchchat/$room/@own', 600, slowMode],
  ['app_data/matchchat/$room/*/rep/$own', 100],
];
const ROWS = AMOUNTS.map(([place, most, pace]) => ({ place: place.split('/'), most, pace }));

export interface Amounts {
  /** Whether a person may have this, too. To be asked last, for a write that is taken otherwise: it counts. */
  takes(name: string, put: Put): boolean;
}

const isAnyKey = (step: string): boolean => step === '*' || step === '@own';

/** Entries of a person below a node that stands at this depth of the place. */
const countAlong = (
  node: TreeNode | null | undefined,
  place: readonly string[],
  depth: number,
  name: string,
): number => {
  if (node === null || node === undefined) return 0;
  const step = place[depth];
  if (step === undefined) return 1;
  if (!(node instanceof Map)) return 0;
  if (!isAnyKey(step)) return countAlong(node.get(step), place, depth + 1, name);
  let count = 0;
  for (const child of node.values()) {
    const isMeant = step === '*' || (child instanceof Map && child.get('user') === name);
    if (isMeant) count += countAlong(child, place, depth + 1, name);
  }
  return count;
};

/** The place with everything in it that the person and the path decide; null when the path lies elsewhere. */
const placeFor = (
  place: readonly string[],
  path: readonly string[],
  name: string,
): string[] | null => {
  const filled: string[] = [];
  for (const [depth, step] of place.entries()) {
    const key = path[depth];
    const wanted = step === '$own' ? name : step.startsWith('$') ? (key ?? '*') : step;
    if (!isAnyKey(step) && key !== undefined && key !== wanted) return null;
    filled.push(wanted);
  }
  return filled;
};

export const createAmounts = (
  tree: Pick<TreeStore, 'node'>,
  { read }: Pick<Database, 'read'>,
  clock: () => number,
): Amounts => {
  /** What somebody did lately, and until when it counts. The oldest stand first. */
  const lately = new Map<string, { times: number; until: number }>();

  const forgetOld = (now: number): void => {
    for (const [what, { until }] of lately) {
      if (until > now) return;
      lately.delete(what);
    }
  };

  const isInPace = (what: string, [most, ms]: Pace): boolean => {
    const now = clock();
    forgetOld(now);
    const last = lately.get(what);
    // A clock that was wrong for a while keeps nobody out.
    const isOver = !last || last.until <= now || last.until > now + ms;
    if (isOver) {
      lately.delete(what);
      lately.set(what, { times: 1, until: now + ms });
      return true;
    }
    last.times += 1;
    return last.times <= most;
  };

  return {
    takes: (name, { steps, node }) =>
      ROWS.every(({ place, most, pace }) => {
        const filled = node !== null && placeFor(place, steps, name);
        if (!filled) return true;
        const count = (below: TreeNode | null, depth: number): number =>
          countAlong(below, filled, depth, name);
        const depth = Math.min(steps.length, filled.length);
        const before = tree.node(steps.slice(0, depth));
        const added = count(node, depth) - count(before, depth);
        if (added <= 0) return true;
        if (most !== null) {
          const open = filled.findIndex(isAnyKey);
          if (count(tree.node(filled.slice(0, open)), open) + added > most) return false;
        }
        const due = typeof pace === 'function' ? pace(read, filled) : pace;
        return !due || isInPace(`${filled.join('/')} ${name}`, due);
      }),
  };
};

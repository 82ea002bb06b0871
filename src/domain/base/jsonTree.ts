import { RESERVED_KEYS } from './idRules';

/**
 * What the tree database makes of JSON: null and everything empty vanish, lists are keyed records,
 * and keys have one order. The server's database, the tests and the app's own check stand on it.
 */

export type Json = null | boolean | number | string | Json[] | { [key: string]: Json };
type TreeLeaf = boolean | number | string;
export type TreeBranch = Map<string, TreeNode>;
export type TreeNode = TreeLeaf | TreeBranch;

const MAX_DEPTH = 32;
const BAD_KEY = /[.$#[\]/\x00-\x1f\x7f]/;
const WHOLE_NUMBER = /^(0|[1-9]\d{0,9})$/;

export const isTreeKey = (key: string): boolean =>
  key !== '' && !BAD_KEY.test(key) && !RESERVED_KEYS.has(key);

/** Splits a path into its steps, or answers null when one of them is not allowed. */
export const pathSteps = (path: string): string[] | null => {
  const steps = path.split('/').filter(step => step !== '');
  return steps.length <= MAX_DEPTH && steps.every(isTreeKey) ? steps : null;
};

/** Letters come after it; most keys begin with one. */
const NINE = 57;

/** A key that sorts as a number: 32 bits, sign and leading zeros allowed, as the database's client has it. */
const numberKey = (key: string): number | null => {
  if (key.charCodeAt(0) > NINE) return null;
  const number = /^-?\d+$/.test(key) ? Number(key) : Number.NaN;
  return number === (number | 0) ? number : null;
};

/** Whole numbers first, by value; then texts by code unit. */
export const compareKeys = (a: string, b: string): number => {
  const aNumber = numberKey(a);
  const bNumber = numberKey(b);
  if (aNumber !== null && bNumber !== null) return aNumber - bNumber || a.length - b.length;
  if (aNumber !== null || bNumber !== null) return aNumber !== null ? -1 : 1;
  return a < b ? -1 : a > b ? 1 : 0;
};

export const sortedKeys = (branch: TreeBranch): string[] => [...branch.keys()].sort(compareKeys);

export class TreeError extends Error {}

/** Turns JSON into a node; null when nothing of it would be stored. Throws a `TreeError` for what can't be. */
export const toNode = (value: unknown, depth = 0): TreeNode | null => {
  if (value === null || value === undefined) return null;
  if (typeof value === 'string' || typeof value === 'boolean') return value;
  if (typeof value === 'number') {
    if (!Number.isFinite(value)) throw new TreeError('A number must be finite');
    return value;
  }
  if (typeof value !== 'object') throw new TreeError('Only JSON can be stored');
  if (depth >= MAX_DEPTH) throw new TreeError('The value is nested too deeply');
  const branch: TreeBranch = new Map();
  for (const [key, child] of Object.entries(value)) {
    if (!isTreeKey(key)) throw new TreeError('A key holds a character that is not allowed');
    const node = toNode(child, depth + 1);
    if (node !== null) branch.set(key, node);
  }
  return branch.size ? branch : null;
};

/** A branch reads as a list when more than half of the places up to its highest key are filled. */
const readsAsList = (branch: TreeBranch): boolean => {
  let highest = -1;
  for (const key of branch.keys()) {
    if (!WHOLE_NUMBER.test(key)) return false;
    highest = Math.max(highest, Number(key));
  }
  return branch.size * 2 > highest + 1;
};

export const toJson = (node: TreeNode | null | undefined): Json => {
  if (node === null || node === undefined) return null;
  if (!(node instanceof Map)) return node;
  const keys = sortedKeys(node);
  if (readsAsList(node)) {
    const length = Number(keys.at(-1)) + 1;
    return Array.from({ length }, (_, place) => toJson(node.get(String(place))));
  }
  // Whole seasons are read this way: the plain loop takes half the time of `fromEntries`.
  const record: { [key: string]: Json } = {};
  for (const key of keys) record[key] = toJson(node.get(key));
  return record;
};

/** JSON as it would come back after a round trip through the database. */
export const roundTrip = (value: unknown): Json => toJson(toNode(value));

export const nodeAt = (root: TreeNode | null, steps: readonly string[]): TreeNode | null => {
  let node = root;
  for (const step of steps) {
    if (!(node instanceof Map)) return null;
    node = node.get(step) ?? null;
  }
  return node;
};

/**
 * Puts a node into the tree, in place, and answers the root (a new one only when the root itself changed).
 * A leaf in the way gives way; a branch left empty vanishes.
 */
export const putNode = (
  root: TreeNode | null,
  steps: readonly string[],
  node: TreeNode | null,
): TreeNode | null => {
  const [step, ...rest] = steps;
  if (step === undefined) return node;
  const branch: TreeBranch = root instanceof Map ? root : new Map();
  const child = putNode(branch.get(step) ?? null, rest, node);
  if (child === null) {
    branch.delete(step);
    // Removing below a leaf leaves the leaf alone.
    return branch.size ? branch : root instanceof Map ? null : root;
  }
  branch.set(step, child);
  return branch;
};

/** The `count` children with the highest keys. */
export const lastChildren = (node: TreeNode | null, count: number): TreeNode | null => {
  if (!(node instanceof Map)) return node;
  return new Map(
    sortedKeys(node)
      .slice(-count)
      .map(key => [key, node.get(key)!]),
  );
};

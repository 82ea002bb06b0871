import { createHash } from 'node:crypto';
import { sortedKeys, type TreeNode } from '../../src/domain/base/jsonTree';

/** JSON text of a node. Lists stay keyed records here: whoever reads them makes lists of them again. */
export const nodeText = (node: TreeNode | null): string => {
  if (!(node instanceof Map)) return JSON.stringify(node);
  const fields: string[] = [];
  for (const [key, child] of node) fields.push(`${JSON.stringify(key)}:${nodeText(child)}`);
  return `{${fields.join(',')}}`;
};

/** What a value takes in memory beside its text, with its key and its share of the branches above it. */
const ENTRY = 100;

/** What a node takes in memory, in bytes. The sizes of two nodes add up to that of a branch that holds them. */
export const nodeSize = (node: TreeNode | null): number => {
  if (node === null) return 0;
  if (typeof node === 'string') return ENTRY + Buffer.byteLength(node);
  if (!(node instanceof Map)) return ENTRY;
  let size = 0;
  for (const child of node.values()) size += nodeSize(child);
  return size;
};

export const sameNode = (a: TreeNode | null, b: TreeNode | null): boolean => {
  if (a === b) return true;
  if (!(a instanceof Map) || !(b instanceof Map) || a.size !== b.size) return false;
  for (const [key, child] of a) if (!sameNode(child, b.get(key) ?? null)) return false;
  return true;
};

/** The node with a new value at one place below it. The old node stays as it is. */
export const withChange = (
  node: TreeNode | null,
  steps: readonly string[],
  value: TreeNode | null,
): TreeNode | null => {
  const [step, ...rest] = steps;
  if (step === undefined) return value;
  const branch = new Map(node instanceof Map ? node : []);
  const child = withChange(branch.get(step) ?? null, rest, value);
  if (child === null) branch.delete(step);
  else branch.set(step, child);
  return branch.size ? branch : null;
};

const sha1 = (text: string): string => createHash('sha1').update(text).digest('base64');

const doubleHex = (value: number): string => {
  const bytes = Buffer.alloc(8);
  bytes.writeDoubleBE(value);
  return bytes.toString('hex');
};

/** What a client sends along with a compare-and-set, to name the value it has seen. */
export const nodeHash = (node: TreeNode | null): string => {
  if (node === null) return '';
  if (typeof node === 'number') return sha1(`number:${doubleHex(node)}`);
  if (!(node instanceof Map)) return sha1(`${typeof node}:${node}`);
  return sha1(
    sortedKeys(node)
      .map(key => `:${key}:${nodeHash(node.get(key)!)}`)
      .join(''),
  );
};

import { isRecord } from '../../src/domain/base/isRecord';
import { nodeAt, TreeError, type TreeNode } from '../../src/domain/base/jsonTree';

const MARK = '.sv';

const serverValue = (wish: unknown, stored: TreeNode | null, now: number): number => {
  if (wish === 'timestamp') return now;
  if (isRecord(wish) && typeof wish.increment === 'number') {
    return (typeof stored === 'number' ? stored : 0) + wish.increment;
  }
  throw new TreeError('Unknown server value');
};

/** Puts the server's time and counted-up numbers where a client asked for them. */
export const fillServerValues = (value: unknown, stored: TreeNode | null, now: number): unknown => {
  if (typeof value !== 'object' || value === null || Array.isArray(value)) return value;
  if (isRecord(value) && Object.hasOwn(value, MARK)) return serverValue(value[MARK], stored, now);
  return Object.fromEntries(
    Object.entries(value).map(([key, child]) => [
      key,
      fillServerValues(child, nodeAt(stored, [key]), now),
    ]),
  );
};

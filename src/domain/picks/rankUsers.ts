import { isRecord } from '../base/isRecord';
import type { UserRecord } from '../people/user';
import { computeResultStats } from './resultStats';
import { buildResultRows } from './results';

/** One player of a ranking. */
export interface BoardRow {
  name: string;
  pts: number;
  right: number;
  wrong: number;
  /** Whole percent; the database keeps no null, so a stored row may lack it. */
  acc?: number | null;
  /** Longest run of right picks. */
  best: number;
  rank: number;
}

/** What one account brings to the ranking. */
export type Unranked = Omit<BoardRow, 'rank'>;

const names = new Intl.Collator();
const accuracyOf = (row: Unranked): number => row.acc ?? -1;

/** Best first. */
export const rankRows = (rows: readonly Unranked[]): BoardRow[] =>
  [...rows]
    .sort(
      (a, b) =>
        b.pts - a.pts ||
        accuracyOf(b) - accuracyOf(a) ||
        b.right - a.right ||
        names.compare(a.name, b.name),
    )
    .map((row, place) => ({ ...row, rank: place + 1 }));

/** Null for an account without a result or points. */
export const boardRow = (name: string, user: UserRecord): Unranked | null => {
  // Without matches, only results that the server has stored count.
  const stats = computeResultStats(buildResultRows(user), user);
  if (!stats.settled && !stats.pts) return null;
  const { pts, right, wrong, accuracy: acc, best } = stats;
  return { name, pts, right, wrong, acc, best };
};

/** Everybody with a result or points, best first. */
export const rankUsers = (
  users: Readonly<Record<string, UserRecord>> | null | undefined,
  excluded: readonly string[] = [],
): BoardRow[] => {
  const left = new Set(excluded);
  const rows = Object.entries(users ?? {})
    .filter(([name, user]) => isRecord(user) && !left.has(name))
    .map(([name, user]) => boardRow(name, user));
  return rankRows(rows.filter(row => row !== null));
};

/** The members of a friends' league, ranked among themselves; whoever is not on the board has zeros. */
export const rankMembers = (rows: readonly BoardRow[], members: readonly string[]): BoardRow[] => {
  const byName = new Map(rows.map(row => [row.name, row]));
  return rankRows(
    members.map(
      name => byName.get(name) ?? { name, pts: 0, right: 0, wrong: 0, acc: null, best: 0 },
    ),
  );
};

import { isRecord } from '../../src/domain/isRecord';
import { type Json, type TreeNode, toJson } from '../../src/domain/jsonTree';
import { type Caller, holdsRole, isBanned, isOwner, ROLES } from '../accounts/caller';
import { ACCESS, type AccessRow, type Who } from './accessTable';
import type { Database } from './database';
import { findMatch } from './findMatch';
import { withChange } from './nodes';
import type { TreeStore } from './treeStore';

export interface Access {
  mayRead(caller: Caller | null, steps: readonly string[]): boolean;
  mayWrite(caller: Caller | null, steps: readonly string[], node: TreeNode | null): boolean;
}

interface Rule {
  place: { open?: string; keys: readonly string[] }[];
  row: AccessRow;
}

const RULES: readonly Rule[] = ACCESS.map(row => ({
  row,
  place: row[0]
    .split('/')
    .map(step =>
      step.startsWith('$') ? { open: step.slice(1), keys: [] } : { keys: step.split('|') },
    ),
}));

/** The open steps of a place that holds the path, by name; null when the path lies elsewhere. */
const openSteps = (rule: Rule, path: readonly string[]): Record<string, string> | null => {
  if (rule.place.length > path.length) return null;
  const open: Record<string, string> = {};
  for (const [index, { open: name, keys }] of rule.place.entries()) {
    const step = path[index]!;
    if (name) open[name] = step;
    else if (!keys.includes(step)) return null;
  }
  return open;
};

/** Test values that the app's own check saves and removes: `app_data/<area>/__check`. */
const isTestEntry = (place: readonly string[]): boolean =>
  place.length === 3 && place[2] === '__check';

const SIGNATURES = ['by', 'user'];
/** Game data is the owner's own and signs nothing. */
const UNSIGNED = 'app_data/games/';

/** Whether a write puts somebody else's name where a record says who did or said something. */
const signsForAnother = (before: Json | undefined, after: Json, signature: string): boolean => {
  if (!isRecord(after)) {
    return (
      Array.isArray(after) &&
      after.some((entry, place) =>
        signsForAnother((before as Json[] | undefined)?.[place], entry, signature),
      )
    );
  }
  const old = isRecord(before) ? before : {};
  return Object.entries(after).some(([key, value]) =>
    SIGNATURES.includes(key) && typeof value === 'string'
      ? value !== old[key] && !['', '?', signature].includes(value)
      : signsForAnother(old[key] as Json, value as Json, signature),
  );
};

export const createAccess = (tree: TreeStore, database: Database, clock: () => number): Access => {
  const { read } = database;
  const match = (id: string) => findMatch(tree, id);

  const isOne = (who: Who, caller: Caller | null, own: string | undefined): boolean => {
    if (who === 'all') return true;
    if (who === '' || !caller) return false;
    switch (who) {
      case 'in':
        return true;
      case 'own':
        return own === caller.name;
      case 'mod':
        return holdsRole(database, caller, 'moderator');
      case 'team':
        return ROLES.some(role => holdsRole(database, caller, role));
      case 'owner':
        return isOwner(caller);
      default:
        return holdsRole(database, caller, who);
    }
  };

  /** The open steps when the rule is about this path and this caller, else null. */
  const grant = (rule: Rule, who: Who, caller: Caller | null, steps: readonly string[]) => {
    const at = who === '' ? null : openSteps(rule, steps);
    return at && isOne(who, caller, at.own) ? at : null;
  };

  const mayWrite: Access['mayWrite'] = (caller, steps, node) => {
    if (!caller || isBanned(database, caller.name)) return false;
    const signature = caller.name.slice(0, 40);
    const key = steps.at(-1) ?? '';
    if (
      !steps.join('/').startsWith(UNSIGNED) &&
      signsForAnother({ [key]: toJson(tree.node(steps)) }, { [key]: toJson(node) }, signature)
    ) {
      return false;
    }
    return RULES.some(rule => {
      const [, , writes = '', when] = rule.row;
      const at = grant(rule, writes, caller, steps);
      if (!at) return false;
      const place = steps.slice(0, rule.place.length);
      if (!when || isTestEntry(place)) return true;
      const before = tree.node(place);
      const after = withChange(before, steps.slice(place.length), node);
      return when({
        name: caller.name,
        at,
        before: toJson(before),
        after: toJson(after),
        now: clock(),
        read,
        match,
      });
    });
  };

  return {
    mayRead: (caller, steps) => RULES.some(rule => grant(rule, rule.row[1], caller, steps)),
    mayWrite,
  };
};

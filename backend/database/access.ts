import { type Json, type TreeNode, toJson } from '../../src/domain/base/jsonTree';
import { ACCESS, type AccessRow, STEP_KINDS, type Who } from './accessTable';
import { holdsRole, isBanned, isOwner, type Person, ROLES } from './caller';
import { TEST } from './conditions';
import type { Database } from './database';
import { createKnownPictures } from './knownPictures';
import { withChange } from './nodes';
import type { TreeStore } from './treeStore';

export interface Access {
  mayRead(caller: Person | null, steps: readonly string[]): boolean;
  mayWrite(caller: Person | null, steps: readonly string[], node: TreeNode | null): boolean;
  /** Whether there is anything that the caller may write there. Says so without a look at what is stored. */
  isWriter(caller: Person | null, steps: readonly string[]): boolean;
}

type Step = { open: string } | { but: string } | { keys: readonly string[] };

interface Rule {
  place: readonly Step[];
  row: AccessRow;
}

const stepOf = (text: string): Step => {
  if (text.startsWith('$')) return { open: text.slice(1) };
  return text.startsWith('!') ? { but: text.slice(1) } : { keys: text.split('|') };
};

const RULES: readonly Rule[] = ACCESS.map(row => ({ row, place: row[0].split('/').map(stepOf) }));

/** The open steps of a place that holds the path, by name; null when the path lies elsewhere. */
const openSteps = (rule: Rule, path: readonly string[]): Record<string, string> | null => {
  if (rule.place.length > path.length) return null;
  const open: Record<string, string> = {};
  for (const [index, step] of rule.place.entries()) {
    const key = path[index]!;
    if ('open' in step) open[step.open] = key;
    else if ('but' in step ? key === step.but : !step.keys.includes(key)) return null;
  }
  return open;
};

const areProper = (open: Readonly<Record<string, string>>): boolean =>
  Object.entries(open).every(([name, key]) => (STEP_KINDS[name] ?? STEP_KINDS.id!).test(key));

/** The app's own check saves and removes a value of any form, as whoever keeps the place. */
const KEEPERS: readonly Who[] = ['photo', 'rivalry', 'mod', 'owner'];
const MAX_TEST_VALUE = 500_000;

const isTestValue = (who: Who, steps: readonly string[], node: TreeNode | null): boolean =>
  steps.at(-1) === TEST &&
  KEEPERS.includes(who) &&
  JSON.stringify(toJson(node)).length <= MAX_TEST_VALUE;

const SIGNATURES = ['by', 'user'];
/** Here these words are keys of a game's own making, or people's names. */
const UNSIGNED = /^app_data\/(games|roles|photoeditors|reports|photoreports)\//;

/** Whether a write puts somebody else's name where a record says who did or said something. */
const signsForAnother = (before: Json | undefined, after: Json, signature: string): boolean => {
  if (typeof after !== 'object' || after === null) return false;
  const old = (typeof before === 'object' && before) || {};
  return Object.entries(after).some(([key, value]) => {
    const earlier = (old as Record<string, Json>)[key];
    // Anything but a text there is refused with its record's shape.
    return SIGNATURES.includes(key) && typeof value === 'string'
      ? value !== earlier && !['', '?', signature].includes(value)
      : signsForAnother(earlier, value, signature);
  });
};

export const createAccess = (tree: TreeStore, database: Database, clock: () => number): Access => {
  const { read, match } = database;
  const pictures = createKnownPictures(tree);

  const isOne = (who: Who, caller: Person | null, own: string | undefined): boolean => {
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
  const grant = (rule: Rule, who: Who, caller: Person | null, steps: readonly string[]) => {
    const at = who === '' ? null : openSteps(rule, steps);
    return at && isOne(who, caller, at.own) ? at : null;
  };

  const writeGrant = (rule: Rule, caller: Person, steps: readonly string[]) => {
    const at = grant(rule, rule.row[2] ?? '', caller, steps);
    return at && areProper(at) ? at : null;
  };

  const isWriter: Access['isWriter'] = (caller, steps) =>
    caller !== null &&
    !isBanned(database, caller.name) &&
    RULES.some(rule => writeGrant(rule, caller, steps) !== null);

  const isSignedRight = ({ name }: Person, steps: readonly string[], node: TreeNode | null) => {
    if (UNSIGNED.test(steps.join('/'))) return true;
    const key = steps.at(-1) ?? '';
    const before = { [key]: toJson(tree.node(steps)) };
    return !signsForAnother(before, { [key]: toJson(node) }, name.slice(0, 40));
  };

  const mayWrite: Access['mayWrite'] = (caller, steps, node) => {
    if (!caller || !isWriter(caller, steps) || !isSignedRight(caller, steps, node)) return false;
    return RULES.some(rule => {
      const [, , who = '', when] = rule.row;
      const at = writeGrant(rule, caller, steps);
      if (!at) return false;
      if (!when || isTestValue(who, steps, node)) return true;
      const place = steps.slice(0, rule.place.length);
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
        pictures,
        count: path => database.keys(path).length,
      });
    });
  };

  return {
    mayRead: (caller, steps) => RULES.some(rule => grant(rule, rule.row[1], caller, steps)),
    mayWrite,
    isWriter,
  };
};

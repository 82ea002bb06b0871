import { sameJson } from './sameJson';
import { toList } from './toList';

const holds = (list: readonly unknown[], item: unknown): boolean =>
  list.some(other => sameJson(other, item));

const listWithTouched = (stored: unknown[], seen: unknown[], edited: unknown[]): unknown[] => [
  ...stored.filter(item => holds(edited, item) || !holds(seen, item)),
  ...edited.filter(item => !holds(stored, item) && !holds(seen, item)),
];

const fieldWithTouched = (stored: unknown, seen: unknown, edited: unknown): unknown => {
  if (sameJson(edited, seen)) return stored;
  if (!Array.isArray(edited) || sameJson(stored, seen)) return edited;
  return listWithTouched(toList(stored), toList(seen), edited);
};

/**
 * What is stored by now, with what somebody changed since they saw it: the fields of a record, or what they added to
 * a list and took out of it.
 */
export const withTouched = <T extends object>(stored: T, seen: T, edited: T): T => {
  if (Array.isArray(edited)) return fieldWithTouched(stored, seen, edited) as T;
  const fields = Object.keys({ ...stored, ...seen, ...edited }) as (keyof T)[];
  return Object.fromEntries(
    fields.map(field => [field, fieldWithTouched(stored[field], seen[field], edited[field])]),
  ) as T;
};

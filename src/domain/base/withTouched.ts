import { sameJson } from './sameJson';

/** What is stored by now, with the fields that somebody changed since they saw it. */
export const withTouched = <T extends object>(stored: T, seen: T, edited: T): T => {
  const touched = Object.entries(edited).filter(
    ([field, value]) => !sameJson(value, seen[field as keyof T]),
  );
  return { ...stored, ...Object.fromEntries(touched) };
};

import { isRecord } from '../../src/domain/base/isRecord';
import { type Json, roundTrip } from '../../src/domain/base/jsonTree';
import { sameJson } from '../../src/domain/base/sameJson';

/** A field that holds a list changes entry by entry, as long as nothing was taken from its end. */
const changedField = (path: string, before: Json, after: Json): Record<string, Json> => {
  if (!Array.isArray(before) || !Array.isArray(after) || after.length < before.length) {
    return { [path]: after };
  }
  return Object.fromEntries(
    after.flatMap((entry, place) =>
      sameJson(entry, before[place]) ? [] : [[`${path}/${place}`, entry]],
    ),
  );
};

/**
 * The parts of a stored record that have to be written to make it the wanted one. Open pages hear only of those parts,
 * and never see half a match.
 */
export const changesOf = (path: string, before: Json, wanted: unknown): Record<string, Json> => {
  const after = roundTrip(wanted);
  if (!isRecord(before) || !isRecord(after))
    return sameJson(before, after) ? {} : { [path]: after };
  const changes: Record<string, Json> = {};
  for (const field of new Set([...Object.keys(before), ...Object.keys(after)])) {
    const [was, is] = [before[field] ?? null, after[field] ?? null] as [Json, Json];
    if (!sameJson(was, is)) Object.assign(changes, changedField(`${path}/${field}`, was, is));
  }
  return changes;
};

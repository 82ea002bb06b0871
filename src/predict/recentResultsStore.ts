import { deviceStorage, type KeyValueStore, writeText } from '../core/deviceStorage';
import { MAX_SEEN, normalizeResultsSeen, type ResultsSeen } from '../domain/recentResults';

/** Which results a person has looked at, kept on this device. */

const keyOf = (name: string): string => `zq_results_seen:${name}`;

export const loadResultsSeen = (
  name: string,
  storage: KeyValueStore | null = deviceStorage(),
): ResultsSeen => {
  try {
    return normalizeResultsSeen(JSON.parse(storage?.getItem(keyOf(name)) ?? 'null'));
  } catch {
    return normalizeResultsSeen(null);
  }
};

export const saveResultsSeen = (
  name: string,
  { base, ids }: ResultsSeen,
  storage?: KeyValueStore | null,
): void => writeText(keyOf(name), JSON.stringify({ base, ids: ids.slice(0, MAX_SEEN) }), storage);

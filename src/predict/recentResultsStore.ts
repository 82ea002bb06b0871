import { type KeyValueStore, readJson, writeText } from '../core/device/deviceStorage';
import { MAX_SEEN, normalizeResultsSeen, type ResultsSeen } from '../domain/picks/recentResults';

/** Which results a person has looked at, kept on this device. */

const keyOf = (name: string): string => `zq_results_seen:${name}`;

export const loadResultsSeen = (name: string, storage?: KeyValueStore | null): ResultsSeen =>
  normalizeResultsSeen(readJson(keyOf(name), storage));

export const saveResultsSeen = (
  name: string,
  { base, ids }: ResultsSeen,
  storage?: KeyValueStore | null,
): void => writeText(keyOf(name), JSON.stringify({ base, ids: ids.slice(0, MAX_SEEN) }), storage);

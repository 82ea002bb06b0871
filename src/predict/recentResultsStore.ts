import { type KeyValueStore, readJson, writeText } from '../core/device/deviceStorage';
import type { Stop } from '../domain/base/dbAdapter';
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

/** Follows what other tabs have shown, so that nobody is told a result twice. */
export const watchResultsSeen = (name: string, onSeen: (seen: ResultsSeen) => void): Stop => {
  const hear = ({ key }: StorageEvent): void => {
    if (key === keyOf(name)) onSeen(loadResultsSeen(name));
  };
  window.addEventListener('storage', hear);
  return () => window.removeEventListener('storage', hear);
};

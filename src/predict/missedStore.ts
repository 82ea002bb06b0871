import { deviceStorage, type KeyValueStore, writeText } from '../core/deviceStorage';
import { toList } from '../domain/toList';

/** The missed matches that were waved off on this device. */

const KEY = 'zq_missed_seen';
const MOST = 200;

export const loadMissedSeen = (storage: KeyValueStore | null = deviceStorage()): string[] => {
  try {
    return toList(JSON.parse(storage?.getItem(KEY) ?? 'null')).map(String);
  } catch {
    return [];
  }
};

export const saveMissedSeen = (ids: readonly string[], storage?: KeyValueStore | null): void =>
  writeText(KEY, JSON.stringify(ids.slice(-MOST)), storage);

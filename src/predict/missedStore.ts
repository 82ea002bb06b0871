import { type KeyValueStore, readJson, writeText } from '../core/device/deviceStorage';
import { toList } from '../domain/base/toList';

/** The missed matches that were waved off on this device. */

const KEY = 'zq_missed_seen';
const MOST = 200;

export const loadMissedSeen = (storage?: KeyValueStore | null): string[] =>
  toList(readJson(KEY, storage)).map(String);

export const saveMissedSeen = (ids: readonly string[], storage?: KeyValueStore | null): void =>
  writeText(KEY, JSON.stringify(ids.slice(-MOST)), storage);

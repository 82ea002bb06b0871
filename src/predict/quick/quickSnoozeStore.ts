import { deviceStorage, type KeyValueStore, writeText } from '../../core/deviceStorage';
import { isRecord } from '../../domain/isRecord';
import type { QuickSnoozes } from '../../domain/quickPredict';

/** The matches that "Not now" hides on this device. */

export const QUICK_SNOOZE_KEY = 'zq_quick_snooze';

export const loadQuickSnoozes = (storage: KeyValueStore | null = deviceStorage()): QuickSnoozes => {
  try {
    const stored: unknown = JSON.parse(storage?.getItem(QUICK_SNOOZE_KEY) ?? 'null');
    return isRecord(stored) ? (stored as QuickSnoozes) : {};
  } catch {
    return {};
  }
};

export const saveQuickSnoozes = (snoozes: QuickSnoozes, storage?: KeyValueStore | null): void =>
  writeText(QUICK_SNOOZE_KEY, JSON.stringify(snoozes), storage);

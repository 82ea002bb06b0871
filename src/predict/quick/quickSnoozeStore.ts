import { type KeyValueStore, readRecord, writeText } from '../../core/device/deviceStorage';
import type { QuickSnoozes } from '../../domain/picks/quickPredict';

/** The matches that "Not now" hides on this device. */

export const QUICK_SNOOZE_KEY = 'zq_quick_snooze';

export const loadQuickSnoozes = (storage?: KeyValueStore | null): QuickSnoozes =>
  (readRecord(QUICK_SNOOZE_KEY, storage) ?? {}) as QuickSnoozes;

export const saveQuickSnoozes = (snoozes: QuickSnoozes, storage?: KeyValueStore | null): void =>
  writeText(QUICK_SNOOZE_KEY, JSON.stringify(snoozes), storage);

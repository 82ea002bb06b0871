import { isRecord } from '../domain/base/isRecord';
import { toList } from '../domain/base/toList';

/** Reads what a server reports: whatever is missing or of the wrong type counts as empty. */

export type Stored = Readonly<Record<string, unknown>>;

export const countOf = (value: unknown): number => Number(value) || 0;
export const textOf = (value: unknown): string => String(value ?? '');
export const textsOf = (value: unknown): string[] => toList(value).map(String);
export const partOf = (value: unknown): Stored => (isRecord(value) ? value : {});
export const partsOf = (value: unknown): Stored[] => toList(value).filter(isRecord);

import { cleanText, isId, STRICT_NAME_PATTERN } from '../base/idRules';

/** This many different reporters hide an item for everybody, until the owner decides. */
export const REPORT_HIDE_COUNT = 3;

const MAX_REPORT_TEXT = 80;

const isPersonName = (part: unknown): boolean =>
  typeof part === 'string' && STRICT_NAME_PATTERN.test(part);

/** What can be reported. `parts` lists the rule of each part of the target. */
export const REPORT_KINDS = {
  /** A room message: "m" and the room id, then the message id. */
  comment: { label: 'Comment', parts: [isId, isId] },
  avatar: { label: 'Profile photo', parts: [isPersonName] },
  bio: { label: 'Profile bio', parts: [isPersonName] },
  user: { label: 'Person', parts: [isPersonName] },
} as const;
export type ReportKind = keyof typeof REPORT_KINDS;

export const REPORT_REASONS = [
  { id: 'inappropriate', label: 'Inappropriate or offensive' },
  { id: 'harassment', label: 'Bullying or harassment' },
  { id: 'spam', label: 'Spam or links' },
  { id: 'fake', label: 'Pretending to be someone' },
  { id: 'other', label: 'Something else' },
] as const;
export type ReportReason = (typeof REPORT_REASONS)[number]['id'];

export const reportReason = (value: unknown): ReportReason =>
  REPORT_REASONS.find(reason => reason.id === value)?.id ?? 'other';

export const cleanReportText = (text: unknown): string => cleanText(text, MAX_REPORT_TEXT);

/** The target's key in the database, such as `bio:Salma`, or null when the target is not valid. */
export const reportKey = (type: string, ...parts: unknown[]): string | null => {
  if (!Object.hasOwn(REPORT_KINDS, type)) return null;
  const rules = REPORT_KINDS[type as ReportKind].parts;
  const valid = parts.length === rules.length && rules.every((fits, place) => fits(parts[place]));
  return valid ? [type, ...parts].join(':') : null;
};

/** The target's key, or the sentence that the screen shows. */
export const requireReportTarget = (type: string, ...parts: unknown[]): string => {
  const key = reportKey(type, ...parts);
  if (!key) throw new Error('Invalid report target');
  return key;
};

/** The owner's decision wins over the number of reporters. */
export const isReportHidden = (count: number, status?: string | null): boolean => {
  if (status === 'cleared') return false;
  if (status === 'hidden' || status === 'removed') return true;
  return count >= REPORT_HIDE_COUNT;
};

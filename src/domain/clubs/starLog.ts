/*
 * Holds the wording of the editors' log about star photos. STAR_LOG_ACTIONS names what was done,
 * while starPickStatus describes the state a pick leaves behind, with formatLogTime supplying the
 * moment.
 */
import type { StarPick } from './stars';

/** What an editor can do about a club's star, and how the log tells it. */
export const STAR_LOG_ACTIONS = {
  approve: 'Marked the photo as correct',
  hide: 'Hid the photo (no star picture shows)',
  url: 'Replaced the photo with a link',
  upload: 'Uploaded a new photo',
  squad: 'Pinned the squad photo',
  reset: 'Reset to the automatic photo',
} as const;
export type StarLogAction = keyof typeof STAR_LOG_ACTIONS;

export interface StarLogEntry {
  action: StarLogAction;
  by: string;
  /** The player. */
  name: string;
  ts: number;
}

/**
 * An unknown action reads as 'approve'. The own-key check keeps inherited names such as "toString"
 * from passing as actions.
 */
export const starLogAction = (action: unknown): StarLogAction =>
  Object.hasOwn(STAR_LOG_ACTIONS, String(action)) ? (action as StarLogAction) : 'approve';

/** "5 Oct, 14:30", on this device's clock. */
export const formatLogTime = (ts: number | null | undefined): string =>
  ts
    ? new Date(ts).toLocaleString('en-GB', {
        day: 'numeric',
        month: 'short',
        hour: '2-digit',
        minute: '2-digit',
      })
    : '';

const PICK_LABELS = {
  hidden: 'Hidden: no star picture shows',
  replaced: 'Replaced by hand',
  approved: 'Marked correct',
} as const;

const AUTOMATIC = { code: 'auto', label: 'Automatic photo' } as const;

/** Where a club's star picture comes from, for its editors. */
export const starPickStatus = (
  pick: StarPick | null | undefined,
): { code: keyof typeof PICK_LABELS | 'auto'; label: string; detail: string } => {
  if (!pick) return { ...AUTOMATIC, detail: 'Nobody has changed it yet.' };
  const { status, by, ts } = pick;
  // Either part may be missing; filtering first avoids a stray separator.
  const detail = [by && `by ${by}`, formatLogTime(ts)].filter(Boolean).join(' · ');
  const label = status && PICK_LABELS[status];
  // A pick without a known status still shows the automatic photo, but keeps who touched it and
  // when.
  return label ? { code: status, label, detail } : { ...AUTOMATIC, detail };
};

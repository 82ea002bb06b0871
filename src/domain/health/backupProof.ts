import { isRecord } from '../base/isRecord';

export interface BackupCounts {
  users: number;
  predictions: number;
  push: number;
}

export interface BackupProofResult {
  ok: boolean;
  problems: string[];
  backup: BackupCounts;
  /** Accounts that exist now. */
  live: { users: number };
}

/** A snapshot of the database root. */
interface Snapshot {
  app_data?: unknown;
}

/** Accounts are added while a backup runs: this percentage of them has to be in it. */
const LIVE_SHARE = 98;

const childrenOf = (value: unknown): Record<string, unknown> => (isRecord(value) ? value : {});
const countOf = (value: unknown): number => Object.keys(childrenOf(value)).length;

export const backupCounts = (appData: unknown): BackupCounts => {
  const { users, push } = childrenOf(appData);
  return {
    users: countOf(users),
    predictions: Object.values(childrenOf(users)).reduce<number>(
      (sum, user) => sum + countOf(childrenOf(user).predictions),
      0,
    ),
    push: countOf(push),
  };
};

/** Whether the stored copy holds all that was read, and whether that was everybody who exists. */
export const proveBackup = (
  read: Snapshot | null | undefined,
  copy: Snapshot | null | undefined,
  liveNames: unknown = [],
): BackupProofResult => {
  const backup = backupCounts(read?.app_data);
  const stored = backupCounts(copy?.app_data);
  const live = Array.isArray(liveNames) ? liveNames.length : 0;
  const isSame = (Object.keys(backup) as (keyof BackupCounts)[]).every(
    kind => backup[kind] === stored[kind],
  );
  const problems = [
    ...(backup.users ? [] : ['no users in the file']),
    ...(isSame ? [] : ['the stored copy does not match what was read']),
    // In whole numbers, or 98 of 100 would count as too few.
    ...(backup.users < Math.ceil((live * LIVE_SHARE) / 100)
      ? [`users ${backup.users} of ${live}`]
      : []),
  ];
  return { ok: !problems.length, problems, backup, live: { users: live } };
};

/** For whoever wanted to save something. */
export const DISK_IS_FULL =
  "The server's disk is full: nothing can be saved until somebody has made room there.";

/** How the database, its client, the server's own system and the line above word it. */
const FULL_DISK = /disk_full|disk is full|no space left|ENOSPC|EDQUOT/i;

export const isFullDisk = (problem: unknown): boolean => FULL_DISK.test(String(problem));

/** What a screen says of a failed save: its own words, unless no connection and no sign-in can help. */
export const unlessFull = (failure: unknown, text: string): string =>
  isFullDisk(failure) ? DISK_IS_FULL : text;

/** For whoever wanted to save something. */
export const DISK_IS_FULL =
  "The server's disk is full: nothing can be saved until somebody has made room there.";
const DAY_IS_FULL =
  'Not saved: you, or everybody in your network together, have filled the room that there is for one day. Please go on tomorrow.';

/** Code and text of what neither another try nor a new sign-in can help. */
interface Full {
  code: string;
  message: string;
}

const FULL_DISK: Full = { code: 'DISK_FULL', message: DISK_IS_FULL };
const FULL_DAY: Full = { code: 'DAY_FULL', message: DAY_IS_FULL };

/** How the database, its client, the server's own system and the line above word it. */
const WORDS: readonly (readonly [RegExp, Full])[] = [
  [/disk_full|disk is full|no space left|ENOSPC|EDQUOT/i, FULL_DISK],
  [/day_full|room that there is for one day/i, FULL_DAY],
];

export const whyFull = (problem: unknown): Full | undefined =>
  WORDS.find(([words]) => words.test(String(problem)))?.[1];

export const isFullDisk = (problem: unknown): boolean => whyFull(problem) === FULL_DISK;

/** What a screen says of a failed save: its own words, unless no connection and no sign-in can help. */
export const unlessFull = (failure: unknown, text: string): string =>
  whyFull(failure)?.message ?? text;

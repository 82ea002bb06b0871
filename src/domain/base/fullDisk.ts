/** For whoever wanted to save something. */
export const DISK_IS_FULL =
  "The server's disk is full: nothing can be saved until somebody has made room there.";
const DAY_IS_FULL =
  'Not saved: you, or all the people on your network together, have saved as much as is allowed in one day. Please try again tomorrow.';

const SERVER_IS_FULL =
  'Not saved: the server holds as much as its memory allows, until whoever runs it gives it more.';

/** The code and text of a failure that neither another try nor a new sign-in can help. */
interface Full {
  code: string;
  message: string;
}

const FULL_DISK: Full = { code: 'DISK_FULL', message: DISK_IS_FULL };
const FULL_DAY: Full = { code: 'DAY_FULL', message: DAY_IS_FULL };
const FULL_SERVER: Full = { code: 'SERVER_FULL', message: SERVER_IS_FULL };

/** How the database, its client, the server's own system and the line above word it. */
const WORDS: readonly (readonly [RegExp, Full])[] = [
  [/disk_full|disk is full|no space left|ENOSPC|EDQUOT/i, FULL_DISK],
  [/day_full|as much as is allowed in one day/i, FULL_DAY],
  [/server_full|as much as its memory allows/i, FULL_SERVER],
];

export const whyFull = (problem: unknown): Full | undefined =>
  WORDS.find(([words]) => words.test(String(problem)))?.[1];

export const isFullDisk = (problem: unknown): boolean => whyFull(problem) === FULL_DISK;

/** What is said of a failure: the caller's own words, unless no connection and no sign-in can help. */
export const unlessFull = <Words>(failure: unknown, words: Words): Words | string =>
  whyFull(failure)?.message ?? words;

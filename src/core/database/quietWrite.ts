export interface WriteOptions {
  /** A refusal is not announced to the page. */
  quiet?: boolean;
}
export const QUIET_WRITE: WriteOptions = { quiet: true };

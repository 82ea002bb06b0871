export const USER_PATCHED = 'trovalo:user-patched';

export interface UserPatched {
  name: string;
  /** Paths below the account -> their new values; null means removed. */
  fields: Record<string, unknown>;
}

/** Tells the page that an account has changed, so that the signed-in person's copy follows at once. */
export const announceUserPatch = (name: string, fields: Record<string, unknown>): void => {
  try {
    const detail: UserPatched = { name, fields: JSON.parse(JSON.stringify(fields)) };
    globalThis.dispatchEvent(new CustomEvent(USER_PATCHED, { detail }));
  } catch {
    // There is no page to tell.
  }
};

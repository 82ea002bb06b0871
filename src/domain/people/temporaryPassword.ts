const MIN_LENGTH = 6;

export const TEMPORARY_TOO_SHORT = 'The temporary password needs 6 or more characters.';

/** Whether the owner may set this password for somebody else. Spaces around it don't count. */
export const isTemporaryPassword = (typed: string): boolean => typed.trim().length >= MIN_LENGTH;

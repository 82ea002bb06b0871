import { readText } from './deviceStorage.ts';

/** The key under which the device remembers who is signed in. */
export const CURRENT_USER_KEY = 'zq_current_v7';

/** The name of the person signed in on this device; empty if there is nobody. */
export const savedUserName = (): string => readText(CURRENT_USER_KEY) ?? '';

let acting: string | null = null;

/**
 * Sets whom this page acts for; null for nobody. All tabs share one secure sign-in, so another tab may have signed in
 * somebody else. This page then gets no token, and nothing ends up in the wrong account.
 */
export const actFor = (name: string | null): void => {
  acting = name;
};

export const actingName = (): string | null => acting;

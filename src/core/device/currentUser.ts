import { readText } from './deviceStorage.ts';

/** The key under which the device remembers who is signed in. */
export const CURRENT_USER_KEY = 'zq_current_v7';

/** The name of the person signed in on this device; empty if there is nobody. */
export const savedUserName = (): string => readText(CURRENT_USER_KEY) ?? '';

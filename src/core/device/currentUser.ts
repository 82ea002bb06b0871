import { readText } from './deviceStorage.ts';

/** Under which key the device remembers who is signed in. */
export const CURRENT_USER_KEY = 'zq_current_v7';

/** The name of the person signed in on this device; empty when there is none. */
export const savedUserName = (): string => readText(CURRENT_USER_KEY) ?? '';

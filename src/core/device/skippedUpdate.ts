import { readText, writeText } from './deviceStorage';

const UPDATE_LATER_KEY = 'trovalo_update_later';

/** The build that this person put off with "Later", as text. */
export const skippedAppUpdate = (): string | null => readText(UPDATE_LATER_KEY);

export const skipAppUpdate = (code: number): void => writeText(UPDATE_LATER_KEY, String(code));

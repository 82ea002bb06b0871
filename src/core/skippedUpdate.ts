import { deviceStorage } from './deviceStorage';

const UPDATE_LATER_KEY = 'trovalo_update_later';

/** The build that this person put off with "Later", as text. */
export const skippedAppUpdate = (): string | null => {
  try {
    return deviceStorage()?.getItem(UPDATE_LATER_KEY) ?? null;
  } catch {
    return null;
  }
};

export const skipAppUpdate = (code: number): void => {
  try {
    deviceStorage()?.setItem(UPDATE_LATER_KEY, String(code));
  } catch {}
};

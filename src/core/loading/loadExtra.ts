let extrasLoading = 0;

export const areExtrasLoading = (): boolean => extrasLoading > 0;

/** Loads what the page can do without. Null when it can't be had; that never reloads the page. */
export const loadExtra = async <T>(load: () => Promise<T>): Promise<T | null> => {
  extrasLoading += 1;
  try {
    return await load();
  } catch {
    return null;
  } finally {
    extrasLoading -= 1;
  }
};

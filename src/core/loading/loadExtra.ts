let extrasLoading = 0;

export const areExtrasLoading = (): boolean => extrasLoading > 0;

/** Loads what the page can do without. Null if it can't be loaded; that never reloads the page. */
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

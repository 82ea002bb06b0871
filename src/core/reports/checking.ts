/** Writes of the app's own check that are refused are reported by the check, and nowhere else. */
let running = 0;

export const isChecking = (): boolean => running > 0;

export const whileChecking = async <T>(work: () => Promise<T>): Promise<T> => {
  running += 1;
  try {
    return await work();
  } finally {
    running -= 1;
  }
};

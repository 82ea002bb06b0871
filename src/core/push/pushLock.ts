const LOCK = 'trovalo-push';

/** Allows one change to this device's alerts at a time, whichever tab it comes from. */
export const withPushLock = async <T>(task: () => Promise<T>): Promise<T> =>
  navigator.locks ? navigator.locks.request(LOCK, task) : task();

/** The promise's own outcome, or a failure with the message once the time is up. The promise itself runs on. */
export const withDeadline = <T>(
  promise: Promise<T>,
  ms: number,
  message = 'timeout',
): Promise<T> => {
  let timer: ReturnType<typeof setTimeout>;
  const limit = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error(message)), ms);
  });
  return Promise.race([promise, limit]).finally(() => clearTimeout(timer));
};

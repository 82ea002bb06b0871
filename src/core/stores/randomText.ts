/** Random small letters and digits, so that two keys made in the same millisecond differ. */
export const randomText = (length: number, random = Math.random): string =>
  Math.floor(random() * 36 ** length)
    .toString(36)
    .padStart(length, '0');

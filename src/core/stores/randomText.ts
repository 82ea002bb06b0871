/** Small letters and digits by chance: keeps two keys of one millisecond apart. */
export const randomText = (length: number, random = Math.random): string =>
  Math.floor(random() * 36 ** length)
    .toString(36)
    .padStart(length, '0');

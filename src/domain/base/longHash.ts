import { fnv1a } from './seededRandom';

/** In characters. */
export const LONG_HASH = 14;

/** Two 32-bit hashes in one: people choose their names and pictures, and a single one could be made to clash. */
export const longHash = (text: string): string =>
  [text, `/${text}`]
    .map(each =>
      fnv1a(each)
        .toString(36)
        .padStart(LONG_HASH / 2, '0'),
    )
    .join('');

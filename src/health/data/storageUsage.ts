import { childrenOf } from '../../domain/base/childrenOf';
import { isRecord } from '../../domain/base/isRecord';

/** How much of the database's free storage the uploaded pictures take. */

const KB = 1024;
const MB = 1024 * KB;

/** The free plan's gigabyte. */
export const PICTURE_STORAGE_LIMIT = 1024 * MB;
/** Some indexes keep no sizes. */
export const ASSUMED_PICTURE_BYTES = 60_000;

export const formatSize = (bytes: number): string =>
  bytes >= MB ? `${(bytes / MB).toFixed(1)} MB` : `${Math.round(bytes / KB)} KB`;

const KINDS = {
  playerPhotos: 'Player photos',
  starPicks: 'Match-card stars',
  clubArt: 'Club banners',
  rivalry: 'Rivalry pictures',
} as const;

type PictureIndexes = Partial<Record<keyof typeof KINDS, unknown>>;

export interface StorageSummary {
  items: { label: string; count: number; bytes: number }[];
  total: number;
  /** The used part of the limit, with one decimal. */
  percent: number;
}

/** Pictures that are only linked take no room. */
const uploadSizes = (index: unknown): number[] =>
  childrenOf(index).flatMap(([, entry]) => {
    if (!isRecord(entry) || entry.blob !== true) return [];
    const { bytes } = entry;
    return typeof bytes === 'number' && bytes > 0 ? bytes : ASSUMED_PICTURE_BYTES;
  });

export const summarizeStorage = (indexes: PictureIndexes): StorageSummary => {
  const items = Object.entries(KINDS).map(([kind, label]) => {
    const sizes = uploadSizes(indexes[kind as keyof typeof KINDS]);
    return { label, count: sizes.length, bytes: sizes.reduce((sum, size) => sum + size, 0) };
  });
  const total = items.reduce((sum, { bytes }) => sum + bytes, 0);
  const percent = Math.round((total / PICTURE_STORAGE_LIMIT) * 1000) / 10;
  return { items, total, percent: Math.min(100, percent) };
};

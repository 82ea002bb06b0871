import { isPhotoLink } from '../clubs/photoLinks';

/** A picture or clip for a rivalry: a link, or a file that is stored apart. */
export interface RivalryMedia {
  url?: string;
  blob?: boolean;
  by?: string;
  ts?: number;
}
export type RivalryMediaIndex = Record<string, RivalryMedia>;

const MAX_CHARS = 260_000;
const PICTURE_DATA = /^data:image\/(?:png|webp|gif|jpeg);base64,[A-Za-z0-9+/=]+$/;

export const isRivalryKey = (value: unknown): value is string =>
  typeof value === 'string' && /^[a-z0-9-]{1,60}$/.test(value);

export const isRivalryBlob = (value: unknown): value is string =>
  typeof value === 'string' && value.length <= MAX_CHARS && PICTURE_DATA.test(value);

/** What to show for a rivalry; null while a stored picture is not loaded, even beside an older link. */
export const rivalryMediaSource = (
  key: string,
  index: RivalryMediaIndex | null | undefined,
  pictures: Readonly<Record<string, string>> = {},
): string | null => {
  const media = index?.[key];
  if (media?.blob) return isRivalryBlob(pictures[key]) ? pictures[key] : null;
  return isPhotoLink(media?.url) ? media.url : null;
};

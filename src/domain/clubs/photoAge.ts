import { DAY_MS } from '../base/time';

const FIRST_TIME = Date.UTC(2015, 0, 1);
const JULY = 6;
/** Some providers put the time of upload, in seconds, at the end of the file name. */
const TIMED_FILE = /\/[a-z0-9]{3,12}?(\d{10})\.(?:png|jpe?g|webp)$/i;

/** When a picture was uploaded, as far as its link tells. */
export const photoTimeFromUrl = (url: unknown, now = Date.now()): number | null => {
  const seconds = typeof url === 'string' ? TIMED_FILE.exec(url)?.[1] : undefined;
  const time = Number(seconds) * 1000;
  return time > FIRST_TIME && time < now + DAY_MS ? time : null;
};

/** 1 July: new kits, new pictures. */
export const seasonStart = (now = Date.now()): number => {
  const date = new Date(now);
  const year = date.getUTCFullYear();
  return Date.UTC(date.getUTCMonth() >= JULY ? year : year - 1, JULY, 1);
};

export const isThisSeasonPhoto = (url: unknown, now = Date.now()): boolean =>
  (photoTimeFromUrl(url, now) ?? 0) >= seasonStart(now);

/** Why a picture may be out of date, for the photo desk. */
export const photoStaleNote = (
  record: { status?: string; ts?: number } | null | undefined,
  url: unknown,
  now = Date.now(),
): string | null => {
  const start = seasonStart(now);
  if (record) {
    const decided = record.status === 'approved' || record.status === 'replaced';
    const isOld = typeof record.ts === 'number' && record.ts < start;
    return decided && isOld ? 'Checked before this season started' : null;
  }
  const time = photoTimeFromUrl(url, now);
  return time !== null && time < start ? 'Picture is from a previous season' : null;
};

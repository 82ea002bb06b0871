import { MINUTE_MS } from '../../domain/base/time';

const DATE = { weekday: 'short', day: 'numeric', month: 'short' } as const;

/** "Sat, 2 Jan, 20:05" */
export const matchDateTime = (utcDate: string): string =>
  new Date(utcDate).toLocaleString(undefined, { ...DATE, hour: 'numeric', minute: '2-digit' });

export const matchDay = (utcDate: string): string =>
  new Date(utcDate).toLocaleDateString(undefined, DATE);

const HOUR = 60;
const DAY = 24 * HOUR;

export const newsAge = (ts: number | null | undefined, now: number): string => {
  if (!ts) return '';
  const minutes = Math.max(0, Math.round((now - ts) / MINUTE_MS));
  if (minutes < HOUR) return `${minutes} min ago`;
  if (minutes < DAY) return `${Math.round(minutes / HOUR)} h ago`;
  return `${Math.round(minutes / DAY)} d ago`;
};

/** The site that a link leads to; empty if it isn't a web link. */
export const siteHost = (link: string | null | undefined): string => {
  if (!/^https?:\/\//i.test(link ?? '')) return '';
  try {
    return new URL(link!).hostname.replace(/^www\./, '');
  } catch {
    return '';
  }
};

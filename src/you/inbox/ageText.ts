import { MINUTE_MS } from '../../domain/base/time';

/** How long ago an alert came, the way people say it. */
export const ageText = (ts: number, now: number): string => {
  const minutes = Math.max(0, Math.round((now - ts) / MINUTE_MS));
  if (minutes < 1) return 'just now';
  if (minutes < 60) return `${minutes} min ago`;
  return minutes < 1440
    ? `${Math.round(minutes / 60)} h ago`
    : `${Math.round(minutes / 1440)} d ago`;
};

import { useEffect, useRef } from 'preact/hooks';
import type { Match } from '../../domain/match/match';
import { minuteText } from '../../domain/match/matchTimes';
import { useLostSince } from '../line/line';
import { pageNow } from '../page/pageClock';
import { useRedraw } from '../page/useRedraw';
import { clockTime } from './clockTime';

const REFRESH_MS = 15_000;

interface Props {
  match: Pick<Match, 'status' | 'minute' | 'utcDate'>;
  className?: string;
}

/**
 * The minute of a live match. It runs on by itself between updates of the feed, but not without a connection:
 * then it shows the last known minute, and says when that was.
 */
export function LiveMinute({ match, className }: Props) {
  const seen = useRef({ minute: match.minute, at: Date.now() });
  if (seen.current.minute !== match.minute) {
    seen.current = { minute: match.minute, at: Date.now() };
  }
  const redraw = useRedraw();
  useEffect(() => {
    const timer = setInterval(redraw, REFRESH_MS);
    return () => clearInterval(timer);
  }, []);
  const lostSince = useLostSince();
  // Goes by the server's clock, as this device's may be hours off.
  const ahead = pageNow() - Date.now();
  const minute = minuteText(match, seen.current.at + ahead, (lostSince ?? Date.now()) + ahead);
  return (
    <span class={className}>
      {lostSince && minute ? `${minute} at ${clockTime(lostSince)}` : minute}
    </span>
  );
}

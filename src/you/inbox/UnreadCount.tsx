import { useLayoutEffect } from 'preact/hooks';
import { useUnread } from './useUnread';

interface Props {
  server: unknown;
  onCount(unread: number | undefined): void;
}

/** Counts for the bell, which is there before anybody has counted. */
export function UnreadCount({ server, onCount }: Props) {
  const unread = useUnread(server);
  useLayoutEffect(() => onCount(unread), [unread]);
  return null;
}

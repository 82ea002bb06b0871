import { useEffect, useState } from 'preact/hooks';
import { INBOX_EVENT, inboxSeenAt, unreadCount } from '../../core/push/inbox';
import { useInbox } from './useInbox';

const useSeenAt = (): number => {
  const [seenAt, show] = useState(inboxSeenAt);
  useEffect(() => {
    const follow = (): void => show(inboxSeenAt());
    window.addEventListener(INBOX_EVENT, follow);
    return () => window.removeEventListener(INBOX_EVENT, follow);
  }, []);
  return seenAt;
};

/** How many alerts came in since the person last looked; undefined until the device has answered. */
export const useUnread = (server: unknown): number | undefined => {
  const { entries } = useInbox(server);
  const seenAt = useSeenAt();
  return entries && unreadCount(entries, seenAt);
};

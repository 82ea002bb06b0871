import type { TargetedMouseEvent } from 'preact';
import { useRef, useState } from 'preact/hooks';
import { quietMoment } from '../../core/loading/firstPicture';
import { lazyPage } from '../../core/loading/lazyPage';
import { PageLink } from '../../core/ui/PageLink';
import type { UserRecord } from '../../domain/people/user';
import styles from './bell.module.css';
import { CountMark } from './CountMark';

const UnreadCount = lazyPage(async () => {
  await quietMoment();
  return (await import('./UnreadCount')).UnreadCount;
});

interface Props {
  hidden?: boolean;
  /** The server's copies, in the person's record. */
  server?: UserRecord['inbox'] | null;
  /** How many settled picks the person hasn't looked at yet. */
  unchecked?: number;
  /** What a plain tap does in place of opening the alerts. */
  onOpen?(): void;
}

/** Counts what has come in since the bell was first drawn: it swings for that, and not for old news. */
const useRings = (count: number | undefined): number => {
  const last = useRef(count);
  const rings = useRef(0);
  if (last.current !== undefined && count !== undefined && count > last.current) rings.current += 1;
  last.current = count;
  return rings.current;
};

const isPlain = (event: MouseEvent): boolean =>
  event.button === 0 && !event.metaKey && !event.ctrlKey && !event.shiftKey && !event.altKey;

/** The way to the alerts, and how many are new. It hangs in the corner of whatever follows it. */
export function NotificationBell({ hidden, server, unchecked = 0, onOpen }: Props) {
  const [unread, setUnread] = useState<number>();
  const rings = useRings(unread);
  const count = (unread ?? 0) + (Number(unchecked) || 0);
  const open = (event: TargetedMouseEvent<HTMLAnchorElement>): void => {
    if (!onOpen || !isPlain(event)) return;
    event.preventDefault();
    onOpen();
  };
  return (
    <>
      <UnreadCount server={server} onCount={setUnread} />
      {!hidden && (
        <nav class={styles.place} aria-label="Alerts">
          <PageLink
            class={styles.bell}
            to="notifications"
            aria-label={count > 0 ? `Notifications, ${count} new` : 'Notifications'}
            onClick={open}
          >
            <span key={rings} class={rings ? styles.rings : undefined} aria-hidden="true">
              🔔
            </span>
            <CountMark count={count} />
          </PageLink>
        </nav>
      )}
    </>
  );
}

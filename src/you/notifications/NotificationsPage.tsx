import { useEffect } from 'preact/hooks';
import type { PageProps } from '../../core/pageProps';
import { markInboxSeen } from '../../core/push/inbox';
import { InboxList } from '../inbox/InboxList';
import { useInbox } from '../inbox/useInbox';
import { Controls } from './Controls';
import styles from './notifications.module.css';

/** Past alerts, and how many the person wants in future. */
export default function NotificationsPage({ user, name, services }: PageProps) {
  const { entries, clear } = useInbox(user.inbox);
  // What comes in while somebody is reading has been seen as well.
  useEffect(() => {
    markInboxSeen();
    return markInboxSeen;
  }, []);
  return (
    <>
      <header class="page-head">
        <h1>Notifications</h1>
        <p>Your alerts, and what you want to receive</p>
      </header>
      <div class={styles.page}>
        <Controls stored={user.notifPrefs} name={name} repo={services.repo} />
        <InboxList entries={entries} onClear={clear} />
      </div>
    </>
  );
}

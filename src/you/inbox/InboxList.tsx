import { useState } from 'preact/hooks';
import { pageNow } from '../../core/page/pageClock';
import { inboxSeenAt } from '../../core/push/inbox';
import { Notice } from '../../core/ui/Notice';
import { Skeleton } from '../../core/ui/Skeleton';
import type { DeviceInboxEntry } from '../../domain/alerts/inbox';
import { ageText } from './ageText';
import { InboxItem } from './InboxItem';
import styles from './inbox.module.css';
import { useSteadyList } from './useSteadyList';

interface Props {
  entries?: readonly DeviceInboxEntry[];
  onClear(): void;
}

/** The evening retold, newest first. What is new stays marked until the person leaves. */
export function InboxList({ entries, onClear }: Props) {
  const [seenAt] = useState(inboxSeenAt);
  const list = useSteadyList(entries?.[0]);
  const now = pageNow();
  return (
    <section class={styles.inbox} aria-labelledby="your-alerts">
      <header class={styles.head}>
        <h2 id="your-alerts">
          Your alerts
          {Boolean(entries?.length) && <span class="muted numbers"> {entries!.length}</span>}
        </h2>
        {Boolean(entries?.length) && (
          <button type="button" class="link-btn" onClick={onClear}>
            Clear all
          </button>
        )}
      </header>
      {!entries && <Skeleton blocks={[82, 82, 82]} />}
      {entries?.length === 0 && (
        <Notice
          icon="🔔"
          text="Nothing yet. Alerts are kept here, including ones your phone may have missed."
        />
      )}
      <ol ref={list} class={styles.list}>
        {entries?.map(entry => (
          <li key={entry.id}>
            <InboxItem entry={entry} isNew={entry.ts > seenAt} age={ageText(entry.ts, now)} />
          </li>
        ))}
      </ol>
    </section>
  );
}

import { OptionalPicture } from '../../core/ui/OptionalPicture';
import { PageLink } from '../../core/ui/PageLink';
import type { DeviceInboxEntry } from '../../domain/alerts/inbox';
import { messageRoute } from '../../domain/alerts/notificationRoutes';
import { isSecureLink } from '../../domain/base/links';
import styles from './inbox.module.css';

interface Props {
  entry: DeviceInboxEntry;
  isNew: boolean;
  /** Such as "5 min ago". */
  age: string;
}

const SCORE = /(\d+%?–\d+%?)/;

/** Otherwise a browser may break a line in the middle of a score. */
const withWholeScores = (text: string) =>
  text.split(SCORE).map((part, place) =>
    place % 2 ? (
      <span key={place} class={styles.score}>
        {part}
      </span>
    ) : (
      part
    ),
  );

/** One alert. If it has a page, it leads there; otherwise it is only there to be read. */
export function InboxItem({ entry, isNew, age }: Props) {
  const route = messageRoute(entry);
  const { image, title, body } = entry;
  const words = (
    <div class={styles.words}>
      <b>
        {title}
        {isNew && <span class={styles.new}> · new</span>}
      </b>
      {body && <p>{withWholeScores(body)}</p>}
      <small>{age}</small>
    </div>
  );
  const size = route ? 56 : undefined;
  const picture = isSecureLink(image) && <OptionalPicture src={image} width={size} height={size} />;
  const look = `${styles.item} ${isNew ? styles.fresh : ''}`;
  if (!route) {
    return (
      <div class={`${look} ${styles.plain}`}>
        {picture}
        {words}
      </div>
    );
  }
  return (
    <PageLink to={route.slice(2)} class={`${look} ${styles.linked}`}>
      {picture}
      {words}
    </PageLink>
  );
}

import { pageNow } from '../../core/page/pageClock';
import type { PlayerComment } from '../../core/stores/socialStore';
import { AvatarByName } from '../../core/ui/Avatar';
import { Notice } from '../../core/ui/Notice';
import { ReportButton } from '../../core/ui/ReportButton';
import { timeAgo } from '../../domain/match/matchTimes';
import { OWNER_NAME } from '../../domain/people/owner';
import type { ReportReason } from '../../domain/rooms/communityReports';
import styles from './CommentList.module.css';

interface Props {
  comments: readonly PlayerComment[];
  /** Who is signed in. */
  me: string;
  onReport(comment: PlayerComment, reason: ReportReason): Promise<unknown>;
  onDelete(comment: PlayerComment): void;
}

/** What fans wrote, the newest first. */
export function CommentList({ comments, me, onReport, onDelete }: Props) {
  if (!comments.length) return <Notice icon="💬" text="No comments yet. Be the first." />;
  return (
    <ul class={styles.comments} aria-label="Comments">
      {comments.map(comment => {
        const { key, user, text, ts } = comment;
        return (
          <li key={key}>
            <AvatarByName name={user} size={26} />
            <b>{user}</b>
            <small>{timeAgo(ts, pageNow())}</small>
            <p dir="auto">{text}</p>
            <div class={styles.acts}>
              {user !== me && <ReportButton onSend={reason => onReport(comment, reason)} />}
              {(user === me || me === OWNER_NAME) && (
                <button type="button" class="link-btn" onClick={() => onDelete(comment)}>
                  Delete
                </button>
              )}
            </div>
          </li>
        );
      })}
    </ul>
  );
}

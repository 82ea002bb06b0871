import { useRef, useState } from 'preact/hooks';
import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import type { PlayerComment, PlayerSocialSummary } from '../../core/stores/socialStore';
import { Failure } from '../../core/ui/Failure';
import { LoadFailed } from '../../core/ui/LoadFailed';
import { OutsideLink } from '../../core/ui/OutsideLink';
import { Skeleton } from '../../core/ui/Skeleton';
import { unlessFull } from '../../domain/base/fullDisk';
import { CommentForm } from './CommentForm';
import { CommentList } from './CommentList';
import styles from './PlayerFans.module.css';
import { StarRating } from './StarRating';

/** The least time between two comments. */
export const COMMENT_PAUSE_MS = 10_000;
const EMPTY_COMMENT = 'Write something first';

interface Props {
  social: Pick<
    Services['social'],
    'fetchPlayer' | 'rate' | 'addComment' | 'deleteComment' | 'report'
  >;
  /** Who is signed in. */
  me: string;
  player: { id: number | string; name: string };
}

const newsSearch = (name: string): string =>
  `https://news.google.com/search?q=${encodeURIComponent(`${name} football`)}`;

/** What fans think of a player: stars and comments. */
export function PlayerFans({ social, me, player }: Props) {
  const { id, name } = player;
  const read = useLoaded(() => social.fetchPlayer(id, me), [social, id, me]);
  const [error, setError] = useState('');
  const [rated, setRated] = useState<number | null>(null);
  const lastRating = useRef(0);
  const lastPost = useRef(Number.NEGATIVE_INFINITY);
  if (read.isLoading && !read.value) {
    return <Skeleton blocks={[76, 50, 90, 90]} label="Loading the fans" />;
  }
  const known: Partial<PlayerSocialSummary> = read.value ?? {};
  const { avg = null, count, mine = null, comments = [] } = known;

  /** Stars light at once. Of several presses, the last one counts. */
  const rate = async (stars: number): Promise<void> => {
    lastRating.current += 1;
    const press = lastRating.current;
    setError('');
    setRated(stars);
    try {
      await social.rate(me, id, stars);
      read.reload();
    } catch (failure) {
      if (press !== lastRating.current) return;
      setRated(null);
      setError(unlessFull(failure, 'Could not save your rating.'));
    }
  };

  const post = async (text: string): Promise<boolean> => {
    setError('');
    if (performance.now() - lastPost.current < COMMENT_PAUSE_MS) {
      setError('Please wait a few seconds between comments.');
      return false;
    }
    try {
      await social.addComment(me, id, text);
    } catch (failure) {
      const isEmpty = (failure as Error).message === EMPTY_COMMENT;
      setError(isEmpty ? EMPTY_COMMENT : unlessFull(failure, 'Could not post your comment.'));
      return false;
    }
    lastPost.current = performance.now();
    read.reload();
    return true;
  };

  const remove = async ({ key }: PlayerComment): Promise<void> => {
    setError('');
    try {
      await social.deleteComment(id, key);
      read.reload();
    } catch {
      setError('Could not delete the comment.');
    }
  };

  return (
    <section class={styles.fans} aria-label="Fan activity">
      <StarRating avg={avg} count={count} mine={rated ?? mine} onRate={rate} />
      <CommentForm
        subject={`${me}/${id}`}
        latest={comments.find(({ user }) => user === me)?.text}
        onPost={post}
      />
      <Failure text={error} />
      {read.value ? (
        <CommentList
          comments={comments}
          me={me}
          onReport={({ key, text, user }, reason) => social.report(me, id, key, reason, text, user)}
          onDelete={remove}
        />
      ) : (
        <LoadFailed text="Could not load the comments." onRetry={read.reload} />
      )}
      <OutsideLink class="link-btn" href={newsSearch(name)}>
        {`Latest news about ${name} ↗`}
      </OutsideLink>
    </section>
  );
}

import { useEffect, useRef, useState } from 'preact/hooks';
import { useKept } from '../../core/page/useKept';
import { COMMENT_MAX, cleanComment } from '../../core/stores/socialStore';
import styles from './CommentForm.module.css';

interface Props {
  /** Names the person and the player. */
  subject: string;
  /** The person's newest comment in the list. */
  latest?: string;
  /** Answers whether it was posted. */
  onPost(text: string): Promise<boolean>;
}

/** A line about a player. */
export function CommentForm({ subject, latest, onPost }: Props) {
  const [text, write] = useKept(`comment of ${subject}`, '');
  const [isPosting, setPosting] = useState(false);
  const isBusy = useRef(false);

  // If the page was reloaded while a comment was on its way, that may have arrived, and doesn't wait in the field.
  useEffect(() => {
    if (latest) write(now => (cleanComment(now) === latest ? '' : now));
  }, [latest]);

  const post = async (): Promise<void> => {
    if (isBusy.current || !text.trim()) return;
    isBusy.current = true;
    setPosting(true);
    const isPosted = await onPost(text);
    isBusy.current = false;
    setPosting(false);
    // The next comment may have begun meanwhile.
    if (isPosted) write(now => (now === text ? '' : now));
  };

  return (
    <form
      class={styles.form}
      onSubmit={event => {
        event.preventDefault();
        void post();
      }}
    >
      <input
        class="input"
        type="text"
        dir="auto"
        maxLength={COMMENT_MAX}
        autocomplete="off"
        enterkeyhint="send"
        placeholder="Say something about this player…"
        aria-label="Write a comment"
        value={text}
        onInput={({ currentTarget: { value } }) => write(() => value)}
      />
      <button type="submit" class="btn primary" disabled={!text.trim()} aria-busy={isPosting}>
        Post
      </button>
    </form>
  );
}

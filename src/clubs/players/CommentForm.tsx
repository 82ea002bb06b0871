import { useEffect, useRef, useState } from 'preact/hooks';
import { COMMENT_MAX, cleanComment } from '../../core/stores/socialStore';
import styles from './CommentForm.module.css';

interface Props {
  /** The player in question: what was typed there and not posted is kept for the next visit. */
  subject: string;
  /** The person's newest comment in the list. */
  latest?: string;
  /** Answers whether it was posted. */
  onPost(text: string): Promise<boolean>;
}

const drafts = new Map<string, string>();

/** A line about a player. */
export function CommentForm({ subject, latest, onPost }: Props) {
  const [text, show] = useState(() => drafts.get(subject) ?? '');
  const [isPosting, setPosting] = useState(false);
  const isBusy = useRef(false);

  const write = (typed: string): void => {
    drafts.set(subject, typed);
    show(typed);
  };
  // A comment that seemed lost with the line may have arrived after all: then it doesn't wait in the field.
  useEffect(() => {
    if (latest && cleanComment(drafts.get(subject)) === latest) write('');
  }, [latest]);

  const post = async (): Promise<void> => {
    if (isBusy.current || !text.trim()) return;
    isBusy.current = true;
    setPosting(true);
    const isPosted = await onPost(text);
    isBusy.current = false;
    setPosting(false);
    // The next comment may have begun meanwhile.
    if (isPosted && drafts.get(subject) === text) write('');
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
        onInput={event => write(event.currentTarget.value)}
      />
      <button type="submit" class="btn primary" disabled={!text.trim()} aria-busy={isPosting}>
        Post
      </button>
    </form>
  );
}

import { useEffect, useState } from 'preact/hooks';
import { useKept } from '../../../core/page/useKept';
import { ROOM_MAX_LEN } from '../../../domain/rooms/roomWindow';
import styles from './MessageBox.module.css';

/** What is on its way, by person and room: on a bad line, people look elsewhere and come back before it arrives. */
const underWay = new Map<string, Promise<void>>();
/** Where something was typed since the page was loaded: it is new, even if it says the same again. */
const typed = new Set<string>();

interface Props {
  /** Names the person and the room. */
  draftKey: string;
  /** While writing isn't allowed, what was typed waits out of sight. */
  isHidden: boolean;
  /** The person's newest message in the room. */
  latest?: string;
  /** Answers whether it was sent. */
  onSend(text: string): Promise<boolean>;
}

/** The box for a message. It keeps its text until that is sent, and takes more meanwhile. */
export function MessageBox({ draftKey, isHidden, latest, onSend }: Props) {
  const [text, write] = useKept(`message of ${draftKey}`, '');
  const [isSending, setSending] = useState(underWay.has(draftKey));

  useEffect(() => {
    underWay.get(draftKey)?.then(() => {
      setSending(false);
      write(now => now);
    });
  }, []);
  // If the page was reloaded while a message was on its way, that may have arrived, and doesn't wait in the box.
  useEffect(() => {
    if (latest && !typed.has(draftKey)) write(now => (now.trim() === latest ? '' : now));
  }, [latest]);

  const send = (): void => {
    if (underWay.has(draftKey) || !text.trim()) return;
    const sending = onSend(text).then(isSent => {
      underWay.delete(draftKey);
      setSending(false);
      if (isSent) write(now => (now.startsWith(text) ? now.slice(text.length).trimStart() : now));
    });
    underWay.set(draftKey, sending);
    setSending(true);
  };

  return (
    <form
      class={styles.box}
      hidden={isHidden}
      onSubmit={event => {
        event.preventDefault();
        send();
      }}
    >
      <input
        class="input"
        type="text"
        dir="auto"
        maxLength={ROOM_MAX_LEN}
        autocomplete="off"
        enterkeyhint="send"
        aria-label="Write a message"
        placeholder="Say something about the match…"
        value={text}
        onInput={({ currentTarget: { value } }) => {
          typed.add(draftKey);
          write(() => value);
        }}
      />
      <button
        type="submit"
        class="btn primary"
        // A second tap on a disabled button would take the focus, and close a phone's keyboard.
        aria-disabled={!text.trim()}
        aria-busy={isSending}
        aria-label={isSending ? 'Sending' : undefined}
        // The focus stays in the line, and a phone's keyboard stays open.
        onMouseDown={event => event.preventDefault()}
      >
        {isSending ? <i class={styles.ring} /> : 'Send'}
      </button>
    </form>
  );
}

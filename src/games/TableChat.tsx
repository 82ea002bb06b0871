import { useEffect, useMemo, useRef, useState } from 'preact/hooks';
import { useClock } from '../core/page/useNow';
import { useWatched } from '../core/page/useWatched';
import type { ChatMessage } from '../core/stores/roomStore';
import { AvatarByName } from '../core/ui/Avatar';
import { Failure } from '../core/ui/Failure';
import { ReportButton, ReportedNote } from '../core/ui/ReportButton';
import { timeAgo } from '../domain/match/matchTimes';
import {
  type ChatMessageView,
  isMutedNow,
  type RoomMute,
  roomMessages,
} from '../domain/rooms/roomWindow';
import type { GameHost } from './gameHost';
import styles from './TableChat.module.css';

interface Props {
  host: GameHost;
  tableId: string;
  title?: string;
  placeholder?: string;
}

/** Refusals that can be shown to the writer word for word. */
const PLAIN_REFUSAL = /^(Write something first|Links are not allowed)/;

const refusalOf = (failure: unknown): string => {
  const message = String((failure as Error | undefined)?.message ?? '');
  return PLAIN_REFUSAL.test(message)
    ? message
    : 'Could not send. You may be muted, or the chat is closed.';
};

/** The chat at one table of any game. */
export function TableChat(props: Props) {
  const { host, tableId, title = 'Table chat', placeholder = 'Say something…' } = props;
  const lastSent = useRef(0);
  return (
    <section class={`card ${styles.chat}`} aria-label={title}>
      <h2>💬 {title}</h2>
      <Talk
        key={tableId}
        host={host}
        tableId={tableId}
        placeholder={placeholder}
        lastSent={lastSent}
      />
    </section>
  );
}

interface TalkProps extends Pick<Props, 'host' | 'tableId' | 'placeholder'> {
  /** When the person last wrote, at any table. */
  lastSent: { current: number };
}

function Talk({ host, tableId, placeholder, lastSent }: TalkProps) {
  const { chat, user } = host;
  const now = useClock();
  const { value: stored, hasFailed } = useWatched<Record<string, ChatMessage>>(
    (...on) => chat.subscribe(tableId, ...on),
    [host, tableId],
  );
  const { value: mute } = useWatched<RoomMute | null>((...on) => chat.subscribeMute(...on), [host]);
  const messages = useMemo(
    () => stored && roomMessages(stored, user.name, user.isAdmin),
    [stored, user],
  );
  const [text, setText] = useState('');
  const [error, setError] = useState('');

  const list = useRef<HTMLUListElement>(null);
  useEffect(() => {
    list.current?.scrollTo({ top: list.current.scrollHeight });
  }, [messages?.length]);

  const isSending = useRef(false);
  const send = async (): Promise<void> => {
    if (isSending.current) return;
    setError('');
    if (Date.now() - lastSent.current < chat.limits.cooldownMs) {
      setError('Slow down a little 🙂');
      return;
    }
    isSending.current = true;
    try {
      await chat.send(tableId, text);
      lastSent.current = Date.now();
      // What was typed in the meantime stays.
      setText(typed => (typed === text ? '' : typed));
    } catch (failure) {
      setError(refusalOf(failure));
    } finally {
      isSending.current = false;
    }
  };
  const remove = (key: string): void => {
    chat.remove(tableId, key).catch(() => setError('Could not delete.'));
  };

  const problem = error || (hasFailed ? 'Could not load the chat.' : '');
  return (
    <>
      <ul
        ref={list}
        class={styles.messages}
        aria-label="Chat messages"
        // biome-ignore lint/a11y/noNoninteractiveTabindex: what scrolls must scroll by keyboard
        tabIndex={0}
      >
        {messages?.length === 0 && <li class="muted">No messages yet. Say hello! 👋</li>}
        {messages?.map(message => (
          <Message
            key={message.key}
            message={message}
            now={now}
            isMine={message.user === user.name}
            canDelete={user.isAdmin || message.user === user.name}
            onDelete={() => remove(message.key)}
            onReport={reason =>
              chat.report(tableId, message.key, reason, message.text, message.user)
            }
          />
        ))}
      </ul>
      <Failure text={problem} />
      {isMutedNow(mute, now) ? (
        <p class="muted">🔇 You are muted for now. You can still read the chat.</p>
      ) : (
        <form
          class={styles.form}
          onSubmit={event => {
            event.preventDefault();
            void send();
          }}
        >
          <input
            class="input"
            type="text"
            dir="auto"
            maxLength={chat.limits.maxLen}
            autocomplete="off"
            enterkeyhint="send"
            aria-label="Write a message"
            placeholder={placeholder}
            value={text}
            onInput={event => setText(event.currentTarget.value)}
          />
          <button type="submit" class="btn primary" disabled={!text.trim()}>
            Send
          </button>
        </form>
      )}
    </>
  );
}

interface MessageProps {
  message: ChatMessageView;
  now: number;
  isMine: boolean;
  canDelete: boolean;
  onDelete(): void;
  onReport(reason: string): Promise<void>;
}

function Message({ message, now, isMine, canDelete, onDelete, onReport }: MessageProps) {
  const { user, ts, text, hidden, reportedByMe } = message;
  return (
    <li class={`${styles.message} ${isMine ? 'mine' : ''} ${hidden ? 'hid' : ''}`}>
      <AvatarByName name={user} size={28} />
      <div>
        <b>{user}</b> {ts > 0 && <small class="muted">{timeAgo(ts, now)}</small>}
        <p dir="auto">
          {hidden && '⚠️ Hidden after reports. '}
          {text}
        </p>
        {!isMine && (reportedByMe ? <ReportedNote /> : <ReportButton onSend={onReport} />)}
        {canDelete && (
          <button type="button" class="link-btn" onClick={onDelete}>
            Delete
          </button>
        )}
      </div>
    </li>
  );
}

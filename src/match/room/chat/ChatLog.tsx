import { useMemo, useRef } from 'preact/hooks';
import { AvatarByName } from '../../../core/ui/Avatar';
import { Notice } from '../../../core/ui/Notice';
import { PersonLink } from '../../../core/ui/PersonLink';
import { Skeleton } from '../../../core/ui/Skeleton';
import { steady } from '../../../core/ui/steady';
import { useStill } from '../../../core/ui/useStill';
import { timeAgo } from '../../../domain/match/matchTimes';
import { type ChatMessageView, isMutedNow, type RoomMute } from '../../../domain/rooms/roomWindow';
import { useSteadyItems } from '../../live/useSteadyItems';
import { ChatLine } from './ChatLine';
import styles from './ChatLog.module.css';
import type { Delivery, MessageActs } from './ChatTab';
import { type ChatRun, chatRuns } from './chatRuns';
import { useFollowedEnd } from './useFollowedEnd';

interface Props {
  /** Undefined while they load. */
  messages?: readonly ChatMessageView[];
  hasFailed: boolean;
  now: number;
  name: string;
  /** What becomes of the newest message, which this device shows before the room has it. */
  delivery: Delivery;
  /** For moderators: who may not talk. */
  mutes: Readonly<Record<string, RoomMute>> | null;
  acts: MessageActs;
}

const NONE: readonly ChatMessageView[] = [];
/** After the last touch. */
const REST_MS = 1500;

/** What somebody is about to press beside a message stays under the finger: the next messages wait a moment. */
const useInView = (messages: readonly ChatMessageView[], name: string) => {
  const own = messages.findLast(({ user }) => user === name)?.key;
  const newest = messages.at(-1)?.key;
  const last = useStill(newest, { restMs: REST_MS, choice: `${messages === NONE} ${own}` });
  return useMemo(
    () => (last === newest ? messages : messages.filter(({ key }) => key <= (last ?? ''))),
    [messages, last],
  );
};

/** The conversation, the newest line last. */
export function ChatLog(props: Props) {
  const { messages = NONE, hasFailed, now, name, delivery, mutes, acts } = props;
  const lines = useSteadyItems(useInView(messages, name));
  const runs = useSteadyItems(useMemo(() => chatRuns(lines), [lines]));
  const box = useRef<HTMLDivElement>(null);
  const newest = lines.at(-1);
  const onScroll = useFollowedEnd(box, newest?.key, newest?.user === name);
  return (
    <div
      ref={box}
      class={styles.scroll}
      role="log"
      aria-label="Chat messages"
      // biome-ignore lint/a11y/noNoninteractiveTabindex: what scrolls must scroll by keyboard
      tabIndex={0}
      onScroll={onScroll}
    >
      {messages === NONE && !hasFailed && (
        <Skeleton blocks={[54, 54, 86]} label="Loading the chat" />
      )}
      {messages !== NONE && !lines.length && <Notice text="No messages yet. Say hello! 👋" />}
      {runs.length > 0 && (
        <ol class={styles.runs}>
          {runs.map(run => (
            <Run
              key={run.key}
              run={run}
              ago={run.ts ? timeAgo(run.ts, now) : ''}
              delivery={run === runs.at(-1) ? delivery : ''}
              isMine={run.user === name}
              isModerator={mutes !== null}
              isMuted={isMutedNow(mutes?.[run.user], now)}
              acts={acts}
            />
          ))}
        </ol>
      )}
    </div>
  );
}

interface RunProps {
  run: ChatRun;
  ago: string;
  delivery: Delivery;
  isMine: boolean;
  isModerator: boolean;
  isMuted: boolean;
  acts: MessageActs;
}

const Run = steady(({ run, ago, delivery, isMine, isModerator, isMuted, acts }: RunProps) => (
  <li class={styles.run} data-mine={isMine || undefined} data-waiting={delivery ? true : undefined}>
    {!isMine && <AvatarByName name={run.user} size={36} />}
    <div>
      <header>
        {isMine ? (
          <b class="visually-hidden">{run.user}</b>
        ) : (
          <PersonLink name={run.user} class={styles.name} />
        )}
        {isMuted && <span title="Muted">🔇</span>}
        <small>{delivery || ago}</small>
      </header>
      {run.messages.map(message => (
        <ChatLine
          key={message.key}
          message={message}
          isMine={isMine}
          isModerator={isModerator}
          acts={acts}
        />
      ))}
    </div>
  </li>
));

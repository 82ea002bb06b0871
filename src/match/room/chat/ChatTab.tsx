import { useEffect, useMemo, useRef, useState } from 'preact/hooks';
import { useWatched } from '../../../core/page/useWatched';
import type { Services } from '../../../core/services';
import { useRootMark } from '../../../core/ui/useRootMark';
import { unlessFull } from '../../../domain/base/fullDisk';
import { type ChatMessageView, isMutedNow, roomMessages } from '../../../domain/rooms/roomWindow';
import type { LiveMatchProps } from '../../live/liveMatchProps';
import type { RoomRules } from '../useRoomRules';
import { ChatLog } from './ChatLog';
import styles from './ChatTab.module.css';
import { MessageBox } from './MessageBox';
import { ModeratorCard } from './ModeratorCard';
import { sendChatMessage } from './sendChatMessage';
import { Ticker } from './Ticker';
import { useKeyboardRoom } from './useKeyboardRoom';

interface Props extends Pick<LiveMatchProps, 'match' | 'timeline' | 'detail'> {
  services: Services;
  rules: RoomRules;
  name: string;
  isModerator: boolean;
  /** False while another tab is open; what is typed stays. */
  isShown: boolean;
  /** The person is writing, or doing something to a message: not the moment to lead them elsewhere. */
  onUse(): void;
  onLive(): void;
}

/** Shown at the person's latest message until the room has it. */
export type Delivery = '' | 'Sending…';

/** What can be done about a message. */
export interface MessageActs {
  report(message: ChatMessageView, reason: string): Promise<void>;
  remove(message: ChatMessageView): Promise<void>;
  mute(user: string, ms: number): Promise<void>;
}

/** Where the fans of a match talk, and where moderators keep the peace. */
export function ChatTab(props: Props) {
  const { services, rules, match, name, isModerator, isShown, onUse, onLive } = props;
  const { room } = services;
  const { id } = match;
  const { window, control, mute, mutes, now } = rules;
  const chat = useWatched<unknown>((...on) => room.subscribe(id, ...on), [room, id]);
  const messages = useMemo(
    () => (chat.value ? roomMessages(chat.value, name, isModerator) : undefined),
    [chat.value, name, isModerator],
  );
  const [error, setError] = useState('');
  const [delivery, setDelivery] = useState<{ state: Delivery; after?: string }>({ state: '' });
  const newest = messages?.at(-1);
  const lastSent = useRef(0);
  const panel = useRef<HTMLElement>(null);
  useKeyboardRoom(panel, isShown);
  // Nobody who only follows the match needs sixty messages with their faces drawn.
  const hasBeenShown = useRef(false);
  hasBeenShown.current ||= isShown;
  useRootMark('chat', isShown && 'shown');

  /** Does something, or says that it failed. */
  const attempt = async (act: Promise<unknown>, failure: string): Promise<void> => {
    setError('');
    await act.catch(cause => setError(unlessFull(cause, failure)));
  };
  const acts = useMemo<MessageActs>(
    () => ({
      report: ({ key, text, user }, reason) => room.report(name, id, key, reason, text, user),
      remove: ({ key }) => attempt(room.remove(id, key), 'Could not delete.'),
      mute: (user, ms) => attempt(room.mute(user, ms, name), 'Could not mute.'),
    }),
    [room, id, name],
  );
  const send = async (text: string): Promise<boolean> => {
    setError('');
    const message = { user: name, matchId: id, text, control, lastSent: lastSent.current };
    const after = newest?.key;
    setDelivery({ state: 'Sending…', after });
    const refusal = await sendChatMessage(room, message);
    setDelivery({ state: '' });
    if (refusal) setError(refusal);
    else lastSent.current = Date.now();
    return !refusal;
  };

  const isOpen = window.state === 'open';
  const isMuted = isOpen && isMutedNow(mute, now);
  const mayWrite = isOpen && !isMuted;
  // Why a message was not sent no longer matters to somebody who can't send any.
  useEffect(() => {
    if (!mayWrite) setError('');
  }, [mayWrite]);
  const problem = error || (chat.hasFailed ? 'Could not load the chat.' : '');
  return (
    <section
      ref={panel}
      class={styles.panel}
      aria-label="Chat"
      hidden={!isShown}
      onFocusCapture={onUse}
    >
      <div class={styles.top}>
        <Ticker match={match} timeline={props.timeline} detail={props.detail} onLive={onLive} />
        <p class={styles.status}>{statusOf(rules)}</p>
        {isModerator && (
          <ModeratorCard
            control={control}
            chat={chat.value}
            mutes={mutes}
            now={now}
            onControl={patch => attempt(room.setControl(id, patch, name), 'Could not save.')}
            onMute={acts.mute}
            onUnmute={user => attempt(room.unmute(user), 'Could not unmute.')}
          />
        )}
      </div>
      {hasBeenShown.current && (
        <ChatLog
          messages={messages}
          hasFailed={chat.hasFailed}
          now={now}
          name={name}
          // A message that others have followed has arrived.
          delivery={newest?.user === name && newest.key !== delivery.after ? delivery.state : ''}
          mutes={isModerator ? mutes : null}
          acts={acts}
        />
      )}
      {problem && (
        <p class={styles.problem} role="alert">
          {problem}
        </p>
      )}
      {isMuted && (
        <p class={styles.muted}>
          🔇 You are muted until {muteEnd(mute?.until)}. You can still read the chat.
        </p>
      )}
      <MessageBox
        draftKey={`${name}/${id}`}
        isHidden={!mayWrite}
        latest={messages?.findLast(({ user }) => user === name)?.text}
        onSend={send}
      />
    </section>
  );
}

const statusOf = ({ window, control }: RoomRules): string => {
  if (window.state === 'open') {
    const slow = control.slow ? ` 🐢 Slow mode: one message every ${control.slow} s.` : '';
    return `💬 The room is open. Be kind: no insults, no spam, no links.${slow}`;
  }
  return window.byModerator
    ? '🔒 A moderator closed this room. You can still read the chat.'
    : '🔒 This room is closed. You can still read the chat.';
};

const muteEnd = (until: number | undefined): string =>
  new Date(until ?? 0).toLocaleString(undefined, {
    hour: 'numeric',
    minute: '2-digit',
    day: 'numeric',
    month: 'short',
  });

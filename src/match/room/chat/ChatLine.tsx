import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { ReportButton, ReportedNote } from '../../../core/ui/ReportButton';
import { steady } from '../../../core/ui/steady';
import { useBackCloses } from '../../../core/ui/useBackCloses';
import { type ChatMessageView, MUTE_DURATIONS } from '../../../domain/rooms/roomWindow';
import styles from './ChatLine.module.css';
import type { MessageActs } from './ChatTab';

interface Props {
  message: ChatMessageView;
  isMine: boolean;
  isModerator: boolean;
  acts: MessageActs;
}

/** One message. What can be done about it waits behind a button. */
export const ChatLine = steady((props: Props) => {
  const { message, isMine, isModerator } = props;
  const { text, user, hidden, reportedByMe } = message;
  const [isOpen, setOpen] = useState(false);
  const canAct = isMine || isModerator || !reportedByMe;
  useBackCloses(isOpen ? () => setOpen(false) : null, { byEscape: true });
  return (
    <>
      <div class={styles.line} data-mine={isMine || undefined} data-hidden={hidden || undefined}>
        <p dir="auto">
          {hidden ? (
            <>
              ⚠️ Hidden after reports. <bdi>{text}</bdi>
            </>
          ) : (
            text
          )}
        </p>
        {canAct && (
          <button
            type="button"
            aria-label={isMine ? 'Options for your message' : `Options for this message of ${user}`}
            aria-expanded={isOpen}
            onClick={() => setOpen(!isOpen)}
          >
            ⋯
          </button>
        )}
      </div>
      {!isMine && reportedByMe && <ReportedNote />}
      {isOpen && canAct && <Acts {...props} onDone={() => setOpen(false)} />}
    </>
  );
});

function Acts({ message, isMine, isModerator, acts, onDone }: Props & { onDone(): void }) {
  const { user, reportedByMe } = message;
  const box = useRef<HTMLDivElement>(null);
  const log = useRef<HTMLElement | null>(null);
  useLayoutEffect(() => {
    const element = box.current!;
    log.current = element.closest('[role=log]');
    // Below the last line nothing is in view, and the reasons for a report need room there.
    const watcher = new ResizeObserver(() => element.scrollIntoView({ block: 'nearest' }));
    watcher.observe(element);
    // When what was pressed goes, the keyboard's focus would go with it.
    return () => {
      watcher.disconnect();
      if (element.contains(document.activeElement)) stay();
    };
  }, []);
  const stay = (): void => log.current?.focus({ preventScroll: true });

  const report = async (reason: string): Promise<void> => {
    await acts.report(message, reason);
    if (document.activeElement === document.body) stay();
  };
  return (
    <div class={styles.acts} ref={box} data-mine={isMine || undefined}>
      {(isMine || isModerator) && (
        <button
          type="button"
          class="btn small"
          onClick={() => void acts.remove(message).then(onDone)}
        >
          Delete
        </button>
      )}
      {!isMine &&
        isModerator &&
        MUTE_DURATIONS.map(([ms, duration]) => (
          <button
            key={ms}
            type="button"
            class="btn small"
            aria-label={`Mute ${user} for ${duration}`}
            onClick={() => void acts.mute(user, ms).then(onDone)}
          >
            🔇 {duration}
          </button>
        ))}
      {!isMine && !reportedByMe && <ReportButton onSend={report} />}
    </div>
  );
}

import { useEffect, useRef, useState } from 'preact/hooks';
import { REPORT_REASONS, type ReportReason } from '../../domain/rooms/communityReports';
import styles from './ReportButton.module.css';
import { useBackCloses } from './useBackCloses';

interface Props {
  /** Sends the report. If it throws, the error's sentence is shown. */
  onSend(reason: ReportReason): Promise<unknown>;
  label?: string;
}

const QUESTION = 'Why are you reporting this?';

/** Reports something that a person has written or shows, once the reporter has said what is wrong with it. */
export function ReportButton({ onSend, label = 'Report' }: Props) {
  const [isOpen, setOpen] = useState(false);
  const [state, setState] = useState<'ready' | 'sending' | 'sent'>('ready');
  const [error, setError] = useState('');
  useBackCloses(isOpen ? () => setOpen(false) : null, { byEscape: true });
  const menu = useRef<HTMLFieldSetElement>(null);
  // On the last line of a page, the menu would open below the screen.
  useEffect(() => menu.current?.scrollIntoView({ block: 'nearest' }), [isOpen]);

  const send = async (reason: ReportReason): Promise<void> => {
    setError('');
    setState('sending');
    try {
      await onSend(reason);
      setState('sent');
    } catch (failure) {
      setError((failure as Error | undefined)?.message || 'Could not send the report.');
      setState('ready');
    }
  };

  if (state === 'sent') return <ReportedNote />;
  return (
    <>
      <button
        type="button"
        class="link-btn"
        aria-expanded={isOpen}
        onClick={() => setOpen(!isOpen)}
      >
        {label}
      </button>
      {isOpen && (
        <fieldset
          ref={menu}
          class={styles.menu}
          aria-label={QUESTION}
          aria-busy={state === 'sending'}
        >
          <legend>{QUESTION}</legend>
          {REPORT_REASONS.map(({ id, label: reason }) => (
            <button
              key={id}
              type="button"
              disabled={state === 'sending'}
              onClick={() => void send(id)}
            >
              {reason}
            </button>
          ))}
        </fieldset>
      )}
      {error && (
        <span class="error-text small" role="alert">
          {error}
        </span>
      )}
    </>
  );
}

/** Replaces the button for people who have reported it. */
export function ReportedNote() {
  return (
    <span class={styles.done} role="status">
      Reported, thank you
    </span>
  );
}

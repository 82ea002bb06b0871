import { useState } from 'preact/hooks';
import { useKept } from '../../core/page/useKept';
import { sendBug } from '../../core/reports/bugReports';
import { MAX } from '../../domain/health/reports';
import { Said, SettingCard } from './SettingCard';

const ANSWERS = {
  idle: undefined,
  sending: undefined,
  sent: 'Sent. Thank you!',
  failed: 'Could not send. Check your connection.',
} as const;

/** Something went wrong, in the person's own words. */
export function BugReportCard({ name }: { name: string }) {
  const [note, type] = useKept(`bug report of ${name}`, '');
  const [state, setState] = useState<keyof typeof ANSWERS>('idle');
  const send = async (): Promise<void> => {
    setState('sending');
    const report = { reason: 'manual', note: note.trim() || 'No description', user: name };
    const isSent = await sendBug(report);
    if (isSent) type(() => '');
    setState(isSent ? 'sent' : 'failed');
  };
  return (
    <SettingCard
      title="Report a bug"
      text="Something wrong? Say what happened. The app attaches the page, version and recent errors for you."
    >
      <textarea
        class="input"
        rows={3}
        maxLength={MAX.note}
        aria-label="What went wrong"
        placeholder="What did you try, and what happened?"
        value={note}
        readOnly={state === 'sending'}
        onInput={event => {
          const { value } = event.currentTarget;
          type(() => value);
          setState('idle');
        }}
      />
      <button type="button" class="btn small" disabled={state === 'sending'} onClick={send}>
        {state === 'sending' ? 'Sending…' : 'Send report'}
      </button>
      <Said text={ANSWERS[state]} />
    </SettingCard>
  );
}

/*
 * Draws one line of the system check and redraws it when its verdict arrives. CheckRow listens to
 * the row's own verdict and to the run's results, then picks a waiting line, a folded pass or an
 * open row with advice. The open row may also offer FileTrial, which hands a chosen file to the
 * run.
 */
import { useState } from 'preact/hooks';
import { FileButton } from '../../core/ui/FileButton';
import styles from './CheckRow.module.css';
import { useCell } from './cell';
import type { CheckStatus } from './check';
import { CHECK_SYMBOLS } from './report';
import type { CheckRun, Row } from './useSystemCheck';

function Mark({ status }: { status: CheckStatus }) {
  return (
    <b class={styles.mark} role="img" aria-label={status}>
      {CHECK_SYMBOLS[status]}
    </b>
  );
}

function Preview({ address = '' }: { address?: string }) {
  // Only data URLs of pictures and sounds are drawn; another address, or none, shows nothing.
  if (address.startsWith('data:image/')) {
    return <img class={styles.preview} src={address} alt="Test result" />;
  }
  // biome-ignore lint/a11y/useMediaCaption: it is the person's own sound.
  return address.startsWith('data:audio/') ? <audio controls src={address} /> : null;
}

function FileTrial({ run, row }: { run: CheckRun; row: Row }) {
  const [state, setState] = useState<'new' | 'busy' | 'tried'>('new');
  const { label, action } = row.check;
  // The assertion on `action` holds because CheckRow draws this part only for a check that has
  // one.
  const words = { new: action!.label, busy: 'Testing…', tried: 'Test again' };
  const tryFile = async (file: File): Promise<void> => {
    setState('busy');
    await run.tryFile(row, file);
    setState('tried');
  };
  return (
    <FileButton
      class="btn small"
      label={`${label}: ${action!.label}`}
      accept={action!.accept}
      disabled={state === 'busy'}
      onChoose={tryFile}
    >
      {words[state]}
    </FileButton>
  );
}

/**
 * RunState finds the row's element through this function too, so both sides agree on the id.
 */
export const rowId = (id: string): string => `check-${id}`;

/** One check: a quiet line until it has something to say. */
export function CheckRow({ run, row }: { run: CheckRun; row: Row }) {
  const verdict = useCell(row.verdict);
  // The results stay null until the run is over, which keeps the file trials back until then.
  const isDone = useCell(run.results) !== null;
  const { id, label, action } = row.check;
  if (!verdict) {
    return (
      <li class={styles.row} data-status="waiting">
        <p class={styles.line}>
          <b class={styles.mark} />
          <span>{label}</span>
        </p>
      </li>
    );
  }
  const { status, detail, fix, preview } = verdict;
  // A pass with an action takes the open form below, because the folded one has no place for its
  // file button.
  if (status === 'pass' && !action) {
    return (
      <li class={styles.row} data-status={status}>
        <details>
          <summary class={styles.line}>
            <Mark status={status} />
            <span>{label}</span>
          </summary>
          <p class={styles.detail}>{detail}</p>
        </details>
      </li>
    );
  }
  // The tabIndex of -1 lets RunState focus the row from code without adding a stop for the Tab
  // key. Only this form has an id, which is enough: the rows it leads to are failures and
  // warnings, and those never fold.
  return (
    <li id={rowId(id)} class={styles.row} data-status={status} tabIndex={-1}>
      <Mark status={status} />
      <div>
        <p>{label}</p>
        {detail && <p class={styles.detail}>{detail}</p>}
        {fix && (
          <p class={styles.fix}>
            <b>Fix:</b> {fix}
          </p>
        )}
        {action && isDone && <FileTrial run={run} row={row} />}
        <Preview address={preview} />
      </div>
    </li>
  );
}

/*
 * Shows the progress of a run while its results are null, and afterwards the verdict with buttons
 * that lead to the rows in trouble. Only Running listens to the progress cell, so a finished check
 * doesn't redraw the parts around it. Result and Problems work on the finished list alone.
 */
import { ThinBar } from '../../core/ui/ThinBar';
import { counted } from '../../domain/base/counted';
import { OWNER_NAME } from '../../domain/people/owner';
import { rowId } from './CheckRow';
import { useCell } from './cell';
import styles from './RunState.module.css';
import { countStatuses } from './report';
import { NO_CONNECTION } from './runChecks';
import type { CheckRun, ShownResult } from './useSystemCheck';

function Running({ run }: { run: CheckRun }) {
  const { label, done, total } = useCell(run.progress);
  return (
    <div class={`card ${styles.state}`}>
      <p class={styles.label}>{label}</p>
      <ThinBar percent={(100 * done) / total} />
      <p class="small muted numbers" aria-live="polite">
        Running… {done} of {total} done.
      </p>
    </div>
  );
}

/**
 * Scrolls first, to centre the row, then focuses it with preventScroll so that the browser's own
 * scrolling on focus can't move it again. Without such an element nothing happens.
 */
const showRow = (id: string): void => {
  const row = document.getElementById(rowId(id));
  row?.scrollIntoView({ block: 'center' });
  row?.focus({ preventScroll: true });
};

/** Leads to what is wrong. */
function Problems({ results }: { results: readonly ShownResult[] }) {
  // Failures for want of a connection are recognised by their detail text and left out, so the
  // list leads only to problems of another kind.
  const failures = results.filter(
    ({ status, detail }) => status === 'fail' && detail !== NO_CONNECTION.detail,
  );
  // Failures come before warnings, and each group keeps the order of the results.
  const problems = [...failures, ...results.filter(({ status }) => status === 'warn')];
  return problems.length ? (
    <ul class={styles.problems}>
      {problems.map(({ id, status, label }) => (
        <li key={id} data-status={status}>
          <button type="button" onClick={() => showRow(id)}>
            {label}
          </button>
        </li>
      ))}
    </ul>
  ) : null;
}

function Result({ results, isOwner }: { results: readonly ShownResult[]; isOwner: boolean }) {
  const { pass, fail, warn, manual } = countStatuses(results);
  // The worst status sets the tone: 2 failures and 3 warnings give "fail", and the headline names
  // only the failures. Checks to try by hand don't affect it; they only add a count to the small
  // line.
  const tone = fail ? 'fail' : warn ? 'warn' : 'pass';
  const words = {
    fail: `${counted(fail, 'check')} failed`,
    warn: `Works, with ${counted(warn, 'warning')}`,
    pass: 'All good',
  };
  return (
    <section class={`card ${styles.state}`} data-status={tone}>
      <div role="status" aria-label="Result">
        <b class={styles.verdict}>{words[tone]}</b>
        <span class="small muted">
          {' '}
          · {pass} passed{manual ? ` · ${manual} to try by hand` : ''}
        </span>
      </div>
      {!isOwner && <p>Copy the report and send it to {OWNER_NAME}.</p>}
      <Problems results={results} />
    </section>
  );
}

/** How far the run has got, and then, in the same place, the result. */
export function RunState({ run, isOwner }: { run: CheckRun; isOwner: boolean }) {
  const results = useCell(run.results);
  // Independent of the results, so the notice can stand above the progress as well as above the
  // result.
  const isLost = useCell(run.isLost);
  return (
    <>
      {isLost && (
        <div class={`card ${styles.state}`} data-status="fail" role="alert">
          <b class={styles.verdict}>No connection</b>
          <p>What needs one could not be tried. Get back online, then press Run again.</p>
        </div>
      )}
      {results ? <Result results={results} isOwner={isOwner} /> : <Running run={run} />}
    </>
  );
}

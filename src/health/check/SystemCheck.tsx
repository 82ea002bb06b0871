/*
 * Offers the system check as a page or as a dialog. Check takes the run from useSystemCheck, and
 * draws the start button, the progress or result, and the rows by section; once results exist it
 * also builds the report for copying. Verdicts and progress live in cells, so they reach the small
 * components that show them without redrawing this one.
 */
import { useMemo, useState } from 'preact/hooks';
import { BUILD_ID } from '../../core/loading/buildId';
import { Dialog } from '../../core/ui/Dialog';
import { Failure } from '../../core/ui/Failure';
import { OWNER_NAME } from '../../domain/people/owner';
import { HealthHead } from '../ui/HealthHead';
import { CheckRow } from './CheckRow';
import { createCell, useCell } from './cell';
import { RunState } from './RunState';
import { formatCheckReport } from './report';
import styles from './SystemCheck.module.css';
import {
  type CheckOptions,
  type CheckRun,
  type Row,
  type ShownResult,
  useSystemCheck,
} from './useSystemCheck';

const TITLE = 'System check';
const TEXT =
  'Tests sign-in, saving and this device in one go. Each failure says what to do. It saves a tiny test value and removes it straight away.';

interface Props extends CheckOptions {
  /** If given, the check is a window over the page. */
  onClose?(): void;
}

function CopyReport({ report }: { report: string }) {
  const [isCopied, setCopied] = useState(false);
  // Writing to the clipboard can be refused, so "Copied ✓" appears only once the promise resolves;
  // a refusal puts the button back to "Copy report".
  const copy = (): void => {
    navigator.clipboard.writeText(report).then(
      () => setCopied(true),
      () => setCopied(false),
    );
  };
  return (
    <button type="button" class="btn" onClick={copy}>
      {isCopied ? 'Copied ✓' : 'Copy report'}
    </button>
  );
}

/**
 * A Map keeps the order of insertion, so sections appear in the order in which their group first
 * occurs. Rows of a group needn't be neighbours: groups X, Y, X give X with two rows, then Y.
 */
const sectionsOf = (rows: readonly Row[]): [string, Row[]][] => {
  const sections = new Map<string, Row[]>();
  for (const row of rows) {
    const { group } = row.check;
    sections.set(group, [...(sections.get(group) ?? []), row]);
  }
  return [...sections];
};

function Sections({ run }: { run: CheckRun }) {
  return (
    <div class={styles.sections}>
      {sectionsOf(run.rows).map(([group, rows]) => (
        <section key={group} class="card" aria-label={group}>
          <h2>{group}</h2>
          <ul>
            {rows.map(row => (
              <CheckRow key={row.check.id} run={run} row={row} />
            ))}
          </ul>
        </section>
      ))}
    </div>
  );
}

/**
 * Hooks have to run on every drawing, so useCell needs a cell even before there is a run. It is
 * made once, outside the component, because a new cell on each drawing would make useCell
 * subscribe anew each time.
 */
const NOTHING = createCell<readonly ShownResult[] | null>(null);

function Check({ onClose, ...options }: Props) {
  const { run, isStarting, hasFailed, start, roles } = useSystemCheck(options);
  const results = useCell(run?.results ?? NOTHING);
  const { name } = options;
  // A run exists before its results do, so the button stays disabled both while the checks are
  // fetched and while they run.
  const isRunning = isStarting || (run !== null && !results);
  // Null until the results are in, which also keeps the copy button hidden.
  const report = useMemo(
    () => results && formatCheckReport(results, { name, roles, build: BUILD_ID }),
    [results, roles],
  );
  // The list is drawn once for each run: after that, each verdict only redraws its own row.
  const sections = useMemo(() => run && <Sections key={run.number} run={run} />, [run]);

  // The run's number is the key of both the sections and the copy button, so a new run mounts them
  // afresh and states such as "Copied ✓" or "Test again" don't carry over.
  return (
    <div class={styles.check} data-window={Boolean(onClose)}>
      <div class={styles.head}>
        {onClose ? <p class="small muted">{TEXT}</p> : <HealthHead title={TITLE} text={TEXT} />}
      </div>
      <div class={styles.top}>
        <div class={styles.buttons}>
          <button type="button" class="btn primary" disabled={isRunning} onClick={start}>
            {isRunning ? 'Checking…' : run ? 'Run again' : 'Run all checks'}
          </button>
          {report && <CopyReport key={run?.number} report={report} />}
        </div>
        {isStarting && !run && (
          <p class="small muted" role="status">
            Fetching what the checks need…
          </p>
        )}
        {hasFailed && <Failure text="The checks did not arrive. Check your connection." />}
        {run && <RunState run={run} isOwner={name === OWNER_NAME} />}
      </div>
      {sections}
    </div>
  );
}

/** Proves from this very device that the app works, and says what to do where it doesn't. */
export default function SystemCheck(props: Props) {
  // `onClose` also goes on to Check, which then leaves out its heading, as the dialog already
  // shows the title.
  const { onClose } = props;
  return onClose ? (
    <Dialog title={TITLE} class={styles.window} onClose={onClose}>
      <Check {...props} />
    </Dialog>
  ) : (
    <Check {...props} />
  );
}

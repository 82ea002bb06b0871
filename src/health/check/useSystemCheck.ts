import { useEffect, useRef, useState } from 'preact/hooks';
import { withDeadline } from '../../core/line/withDeadline';
import { freshImport } from '../../core/loading/staleGuard';
import { whileChecking } from '../../core/reports/checking';
import type { Services } from '../../core/services';
import { isPermissionDenied } from '../../domain/base/isPermissionDenied';
import { OWNER_NAME } from '../../domain/people/owner';
import { type Cell, createCell, put } from './cell';
import type { CheckAnswer, CheckContext, CheckResult, SystemCheckDef } from './check';
import { fullDiskFix } from './fullDisk';
import { hasLine, whenArrived } from './hasLine';
import { reasonOf, runChecks } from './runChecks';
import { loadTools, tool } from './tool';

/** This check measures how long the database takes to answer, so it goes before all others. */
const TIMED = 'dbRead';

/** More than enough for a module that has already been loaded. */
const HERE_MS = 1000;

/** Loaded separately: the checks pull in every corner of the app, and the page starts with just a button. */
const loadChecks = tool(async () => (await import('./checkList')).SYSTEM_CHECKS);

export const loadSecureSession: CheckContext['secure'] = () =>
  freshImport(() => import('../../core/session/secureSession'));

/** The parts that the page itself provides. */
type Stand = 'services' | 'name' | 'isAdmin' | 'roles' | 'secure';
type CheckEnv = Partial<Omit<CheckContext, Stand>>;

export interface CheckOptions {
  name: string;
  services: Services;
  secure?: CheckContext['secure'];
  /** The app's own if missing. */
  checks?: readonly SystemCheckDef[];
  env?: CheckEnv;
}

/** A verdict as it is shown, with the picture or sound that a trial has saved. */
export interface ShownResult extends CheckResult {
  preview?: string;
}

export interface Row {
  check: SystemCheckDef;
  /** Null until the check has run. */
  verdict: Cell<ShownResult | null>;
}

interface Progress {
  /** What is being checked. */
  label: string;
  done: number;
  total: number;
}

/** One press of the button. */
export interface CheckRun {
  number: number;
  /** The checks for this person; all of them are listed from the start, so that no verdict moves another. */
  rows: readonly Row[];
  progress: Cell<Progress>;
  isLost: Cell<boolean>;
  /** The verdicts as they are shown; null while the run goes on. */
  results: Cell<readonly ShownResult[] | null>;
  tryFile(row: Row, file: File): Promise<void>;
}

const failedTrial = (error: unknown): CheckAnswer =>
  isPermissionDenied(error)
    ? {
        status: 'fail',
        detail: 'refused by the database rules',
        fix: 'Sign in securely (Settings), then try again.',
      }
    : {
        status: 'fail',
        detail: reasonOf(error),
        fix: fullDiskFix(reasonOf(error)) ?? 'Try a different picture, or send me this report.',
      };

const withTrial = (result: CheckResult, answer: CheckAnswer): ShownResult => ({
  ...result,
  status: answer.status,
  detail: answer.detail ?? '',
  fix: answer.status === 'fail' ? (answer.fix ?? '') : '',
  preview: answer.preview,
});

let runs = 0;

const startRun = (checks: readonly SystemCheckDef[], ctx: CheckContext): CheckRun => {
  const rows = checks
    .filter(({ when }) => !when || when(ctx))
    .map((check): Row => ({ check, verdict: createCell<ShownResult | null>(null) }));
  const byId = new Map(rows.map(row => [row.check.id, row]));
  const results = createCell<readonly ShownResult[] | null>(null);
  const isLost = createCell(false);
  const progress = createCell<Progress>({
    label: 'Looking for the server…',
    done: 0,
    total: checks.length,
  });

  const askEarly = (some: readonly SystemCheckDef[]): void => {
    for (const check of some) if (byId.has(check.id)) check.askEarly?.(ctx);
  };

  const work = async (): Promise<void> => {
    const timed = checks.findIndex(({ id }) => id === TIMED);
    // Little else may be under way while it is timed: the other requests follow once it has answered.
    askEarly(checks.slice(0, timed + 1).toReversed());
    const found = await runChecks(checks, ctx, {
      onStart: ({ label }) => put(progress, { ...progress.value, label }),
      onResult: (result, done) => {
        const row = byId.get(result.id);
        if (row) put(row.verdict, result);
        put(progress, { ...progress.value, done });
        if (result.id === TIMED && !isLost.value) askEarly(checks.slice(done));
      },
      hasLine: () => hasLine(ctx),
      onLine: lost => put(isLost, lost),
    });
    put(results, found);
  };
  void whileChecking(work);

  const tryFile: CheckRun['tryFile'] = async ({ check, verdict }, file) => {
    const answer = await whileChecking(() => check.action!.run(ctx, file)).catch(failedTrial);
    const shown = withTrial(verdict.value!, answer);
    put(verdict, shown);
    put(
      results,
      results.value!.map(result => (result.id === check.id ? shown : result)),
    );
  };

  runs += 1;
  return { number: runs, rows, progress, isLost, results, tryFile };
};

/** The runs of one visit, and the helper roles of whoever makes them. */
export const useSystemCheck = ({
  name,
  services,
  secure = loadSecureSession,
  checks,
  env = {},
}: CheckOptions) => {
  const isAdmin = name === OWNER_NAME;
  const [roles, setRoles] = useState<readonly string[]>([]);
  const [run, setRun] = useState<CheckRun | null>(null);
  const [isStarting, setStarting] = useState(false);
  const [hasFailed, setFailed] = useState(false);
  /** A run started before the roles are known waits for them. */
  const known = useRef<Promise<readonly string[]>>(Promise.resolve([]));

  useEffect(() => {
    void loadTools();
  }, []);
  useEffect(() => {
    let isOpen = true;
    known.current = isAdmin ? Promise.resolve([]) : services.roles.mine(name).catch(() => []);
    void known.current.then(found => isOpen && setRoles(found));
    return () => {
      isOpen = false;
    };
  }, [name, services]);

  const start = async (): Promise<void> => {
    setStarting(true);
    const ctx: CheckContext = {
      fetch: (...request) => fetch(...request),
      window,
      document,
      ...env,
      name,
      isAdmin,
      roles: await known.current,
      services,
      secure,
    };
    // On a slow connection, they would hold up every answer.
    await whenArrived(ctx, loadTools());
    const wanted = checks ?? (await withDeadline(loadChecks(), HERE_MS).catch(() => null));
    setFailed(!wanted);
    if (wanted) setRun(startRun(wanted, ctx));
    setStarting(false);
  };

  return { run, isStarting, hasFailed, start, roles: isAdmin ? ['admin'] : roles };
};

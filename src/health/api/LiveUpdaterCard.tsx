/*
 * Shows the last stored run of the every-minute job and what became of the latest alerts. The raw
 * records pass through readTickRun and readAlert first, so the drawing code works with shaped
 * fields only. The time is read once per drawing and handed down, so lateness and the ages on the
 * card are measured from the same moment.
 */
import { pageNow } from '../../core/page/pageClock';
import type { Level } from '../../core/ui/Level';
import { MINUTE_MS } from '../../domain/base/time';
import { timeAgo } from '../../domain/match/matchTimes';
import type { Stored } from '../reading';
import { HealthCard } from '../ui/HealthCard';
import styles from './ApiHealth.module.css';
import { readAlert, readTickRun } from './records';

/**
 * Cut from the front of the list, so the latest alerts survive only because the list arrives
 * newest first.
 */
const ALERTS_SHOWN = 25;
/** The updater runs every minute. */
const LATE_MS = 10 * MINUTE_MS;

type TickRun = ReturnType<typeof readTickRun>;

/**
 * The first line that applies wins, so errors outrank silent feeds and both outrank lateness. A
 * run 12 minutes old with 2 failed alerts reads "Late", not "2 failed"; at exactly 10 minutes it
 * is not late yet.
 */
const findingOf = (run: TickRun | null, now: number): readonly [Level, string] => {
  if (!run) return ['none', 'No run yet'];
  if (run.errors.length) return ['bad', 'Has errors'];
  if (run.silent.length) return ['bad', 'Feed is silent'];
  if (now - run.ts > LATE_MS) return ['warn', 'Late'];
  return run.failed ? ['warn', `${run.failed} failed`] : ['ok', 'Running'];
};

interface Props {
  run: Stored | null | undefined;
  /** What became of each alert, the newest first. */
  alerts: readonly Stored[] | undefined;
}

/** Whether the job that should run every minute does, and whom it alerted to what. */
export function LiveUpdaterCard({ run: stored, alerts }: Props) {
  const now = pageNow();
  // Null and undefined both give no run here, but isLoading tells them apart: undefined is still
  // loading, null has loaded without a run.
  const run = stored ? readTickRun(stored) : null;
  const [level, word] = findingOf(run, now);
  return (
    <HealthCard
      title="Live updater and alerts"
      level={level}
      word={word}
      isLoading={stored === undefined || !alerts}
      isWide
    >
      {run ? (
        <LastRun run={run} now={now} />
      ) : (
        <p class="muted">No run recorded yet (it appears after the next minute).</p>
      )}
      <p class="muted">
        What happened to each alert, newest first (who got it, who was skipped and why):
      </p>
      {!alerts?.length && <p class="muted">No alerts yet.</p>}
      <ul class={styles.alerts}>
        {alerts?.slice(0, ALERTS_SHOWN).map((alert, place) => (
          <AlertLine key={place} alert={alert} now={now} />
        ))}
      </ul>
    </HealthCard>
  );
}

function LastRun({ run, now }: { run: TickRun; now: number }) {
  const { ts, active, linked, sent, failed, muted, silent, errors } = run;
  // A condition that doesn't hold leaves `false` in the list, which filter(Boolean) drops before
  // joining. With active 2, linked 1, sent 3 and the rest 0, the line reads "2 match(es) on, 1
  // linked to the live feed, 3 alert(s) sent".
  const told = [
    active > 0
      ? `${active} match(es) on, ${linked} linked to the live feed`
      : 'no match on right now',
    sent > 0 && `${sent} alert(s) sent`,
    failed > 0 && `${failed} failed`,
    muted > 0 && `${muted} muted by users`,
  ];
  return (
    <>
      <p>
        Last run <b>{timeAgo(ts, now)}</b>: {told.filter(Boolean).join(', ')}.
      </p>
      {silent.length > 0 && <p class="error-text">No live feed for: {silent.join(', ')}</p>}
      {errors.map(error => (
        <p key={error} class="error-text">
          {error}
        </p>
      ))}
    </>
  );
}

/**
 * Failures are matched by prefix, so a reason may follow the word, while SENT must match exactly.
 * Other texts get the neutral level.
 */
const levelOfAlert = (why: string): Level => {
  if (why.startsWith('FAILED')) return 'bad';
  return why === 'SENT' ? 'ok' : 'none';
};

function AlertLine({ alert, now }: { alert: Stored; now: number }) {
  const { ts, type, match, who, why, via } = readAlert(alert);
  return (
    <li class={styles.told} data-level={levelOfAlert(why)}>
      {timeAgo(ts, now)} · {type} {match} · <b>{who}</b>: {why}
      {via && ` (${via})`}
    </li>
  );
}

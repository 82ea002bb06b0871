/*
 * Holds the two messages for when there is no fresh news from the server. TodayReport shows
 * NoReport in place of everything else when nothing was saved, and SilentServer above the old
 * report when that is stale.
 */
import { PULSE_STALE_HOURS, pulseAge, pulseTimeAgo } from '../../domain/health/pulse';
import styles from './AdminToday.module.css';
import type { Report } from './pulseView';

/**
 * Stands in the middle of a sentence in both messages, hence the small first letter and no full
 * stop.
 */
const DEPLOYMENTS = "open the Deployments list of the server's service in the Railway console";

export function NoReport() {
  return (
    <section class={`card ${styles.news}`} role="status" aria-label="No report yet">
      <b>No report yet.</b>
      <p>
        The server saves its first report within an hour of starting. If this page stays empty for
        more than two hours, {DEPLOYMENTS} and check that the latest deployment says Success.
      </p>
    </section>
  );
}

interface Props {
  report: Report;
  now: number;
}

/** Says that everything below it is old. */
export function SilentServer({ report, now }: Props) {
  const age = pulseAge(report, now);
  // The sentence already says "for", so the ending is cut off: '3 h ago' becomes '3 h'. A null age
  // has no text to cut and gets its own words.
  const span = age === null ? 'an unknown time' : pulseTimeAgo(age).replace(/ ago$/, '');
  return (
    <section
      class={`card ${styles.verdict} ${styles.silent}`}
      data-level="bad"
      role="alert"
      aria-label="Server has stopped reporting"
    >
      <b>The server has not reported for {span}.</b>
      <p>
        It should report every hour (a report older than {PULSE_STALE_HOURS} hours is too old). What
        you see below is the last thing it knew. To find out why, {DEPLOYMENTS}, check that the
        newest deployment says Success, and then open its Logs.
      </p>
    </section>
  );
}

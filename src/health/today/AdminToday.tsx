/*
 * Reads the server's report on itself together with its recent days, and shows a skeleton, an
 * error message or the report. readToday fetches and converts both; useLoaded runs it and its
 * value goes through KeepsPlace to TodayReport. The key from useOpening is a dependency of that
 * read, so coming back after more than an hour reads again, as the refresh button does. A single
 * `now` travels with the data, so the age warning, the verdict and the time line agree with each
 * other.
 */
import { pageNow } from '../../core/page/pageClock';
import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import { LoadFailed } from '../../core/ui/LoadFailed';
import { Skeleton } from '../../core/ui/Skeleton';
import { isPulseStale } from '../../domain/health/pulse';
import { HealthHead, RefreshButton } from '../ui/HealthHead';
import { KeepsPlace } from '../ui/KeepsPlace';
import { useOpening } from '../ui/useOpening';
import styles from './AdminToday.module.css';
import { LastDays } from './LastDays';
import { Lights } from './Lights';
import { NoReport, SilentServer } from './NoNews';
import { lastDays, readReport, whenText } from './pulseView';
import { Verdict } from './Verdict';

/**
 * Both readers are optional: one that is absent counts as having returned nothing.
 */
type Reads = Partial<Pick<Services['matches'], 'fetchPulse' | 'fetchPulseDays'>>;

/** All ages on the page are measured from the moment when the report was read. */
const readToday = async ({ fetchPulse, fetchPulseDays }: Reads) => {
  // The two run side by side, and if either rejects, the whole read fails. `orThrow` makes a
  // failed report read an error, which would otherwise look like a server without a report.
  const [report, days] = await Promise.all([fetchPulse?.({ orThrow: true }), fetchPulseDays?.()]);
  return { report: readReport(report), days: lastDays(days), now: pageNow() };
};

interface Props {
  services: { matches: Reads };
}

/** Whether all is well, what isn't, and whether the week was calm. */
export default function AdminToday({ services }: Props) {
  const opening = useOpening();
  const { value, error, isLoading, reload } = useLoaded(
    () => readToday(services.matches),
    [opening],
  );
  // An error counts once loading has ended. Until then an old value stays mounted under
  // KeepsPlace; after a failed read it is left out, so that the error message doesn't stand above
  // outdated content.
  const hasFailed = Boolean(error);
  return (
    <>
      <HealthHead
        title="🌅 Today"
        text="Is everything fine? The server checks itself every hour and saves this."
      >
        <RefreshButton isReading={isLoading} busy="Reading…" onRefresh={reload} />
      </HealthHead>
      {!value && isLoading && <Skeleton blocks={[190, 176, 64, 64]} label="Reading…" />}
      {hasFailed && !isLoading && (
        <LoadFailed text="Could not read the report. Check your connection and press Refresh." />
      )}
      {value && (isLoading || !hasFailed) && (
        <KeepsPlace isReading={isLoading}>
          <TodayReport {...value} />
        </KeepsPlace>
      )}
    </>
  );
}

function TodayReport({ report, days, now }: Awaited<ReturnType<typeof readToday>>) {
  // Without a report the days aren't shown either, even if some were read.
  if (!report) return <NoReport />;
  const isOld = isPulseStale(report, now);
  return (
    <div class={styles.report}>
      {isOld && <SilentServer report={report} now={now} />}
      <Verdict report={report} now={now} isOld={isOld} />
      {days.length > 0 && <LastDays days={days} />}
      {report.ts > 0 && (
        <p class={`small muted ${styles.asOf}`}>As of {whenText(report.ts, now)}</p>
      )}
      <Lights lights={report.lights} />
      <p class={`small muted ${styles.foot}`}>
        Counts are for the UTC day (it starts at 02:00 Cairo time in winter). You also get a push
        every morning, and at once when ESPN refuses the server, a scheduled job stops or errors
        spike. Active-player counts are not measured yet.
      </p>
    </div>
  );
}

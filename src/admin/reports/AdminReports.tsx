import { useState } from 'preact/hooks';
import { useLoaded } from '../../core/page/useLoaded';
import type { PageProps } from '../../core/pageProps';
import { whyNotSaved } from '../../core/session/whyNotSaved';
import type { ReportSummary } from '../../core/stores/reportStore';
import { AllDone } from '../../core/ui/DeskState';
import { LoadFailed } from '../../core/ui/LoadFailed';
import { Skeleton } from '../../core/ui/Skeleton';
import { useRest } from '../../core/ui/useRest';
import { OWNER_NAME } from '../../domain/people/owner';
import { Dock } from '../ui/Dock';
import { useAnswer } from '../ui/useAnswer';
import styles from './AdminReports.module.css';
import { type Decision, decisionsOn } from './decisions';
import { isOpenReport } from './isOpenReport';
import { ReportCard } from './ReportCard';

type Props = Pick<PageProps, 'services'> & { name?: string };

/** What people reported, and what becomes of it. */
export default function AdminReports({ services, name = OWNER_NAME }: Props) {
  const { value: reports, error, reload, set } = useLoaded(services.reports.fetchAll, []);
  const [showsAll, showAll] = useState(false);
  const [answer, say] = useAnswer();

  const decide = async (report: ReportSummary, decision: Decision): Promise<void> => {
    say('');
    // The list is read again before the button can be pressed again, so nobody decides twice.
    const refresh = (): Promise<void> => services.reports.fetchAll().then(set, reload);
    try {
      if (!(await services.reports.isAsListed(report))) {
        await refresh();
        say('This report has changed meanwhile. Look at it again.', 'bad');
        return;
      }
      say(await decisionsOn(services, report, name)[decision]());
    } catch (failure) {
      say((await whyNotSaved(failure)) || 'That did not save', 'bad', failure);
      return;
    }
    await refresh();
  };

  const shown = reports?.filter(report => showsAll || isOpenReport(report));
  const list = useRest<HTMLUListElement>(shown?.length ?? 0);
  return (
    <>
      <header class="page-head">
        <h1>Reports</h1>
        <p>Three different people reporting hides something until you decide.</p>
      </header>
      <label class={`switch ${styles.filter}`}>
        Show decided ones too
        <input
          type="checkbox"
          checked={showsAll}
          onChange={event => showAll(event.currentTarget.checked)}
        />
      </label>
      {!shown &&
        (error ? (
          <LoadFailed text="Could not load the reports." onRetry={reload} />
        ) : (
          <Skeleton blocks={[230, 230]} label="Loading reports…" />
        ))}
      {shown && !shown.length && <AllDone text="Nothing to review." />}
      <ul ref={list} class={styles.reports}>
        {shown?.map(report => (
          <ReportCard
            key={report.key}
            report={report}
            onDecide={decision => decide(report, decision)}
          />
        ))}
      </ul>
      <Dock answer={answer} />
    </>
  );
}

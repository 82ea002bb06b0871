import { useState } from 'preact/hooks';
import { pageNow } from '../../core/page/pageClock';
import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import { ActionButton } from '../../core/ui/ActionButton';
import { LoadFailed } from '../../core/ui/LoadFailed';
import { Skeleton } from '../../core/ui/Skeleton';
import { groupErrors } from '../../domain/health/reports';
import { HealthHead, RefreshButton } from '../ui/HealthHead';
import { useOpening } from '../ui/useOpening';
import styles from './ErrorLog.module.css';
import { Fault } from './Fault';

const NOT_READ =
  'Could not read the log. Sign in securely as admin and publish the latest database rules (errorlog).';

interface Props {
  services: { errors: Pick<Services['errors'], 'fetchAll' | 'clear'> };
}

/** What went wrong on people's phones, each fault once. */
export default function ErrorLog({ services: { errors } }: Props) {
  const opening = useOpening();
  const [clearFailed, setClearFailed] = useState(false);
  const { value, error, isLoading, reload } = useLoaded(async () => {
    const log = await errors.fetchAll();
    setClearFailed(false);
    return { faults: groupErrors(log), now: pageNow() };
  }, [opening]);
  const clear = (): Promise<void> => errors.clear().then(reload, () => setClearFailed(true));

  const hasFailed = Boolean(error) && !isLoading;
  const message = (hasFailed && NOT_READ) || (clearFailed && 'Could not clear the log.');
  const faults = error ? undefined : value?.faults;
  return (
    <>
      <HealthHead
        title="Error log"
        text="Real errors from real phones, grouped. Send a screenshot of any red item to the maintainer."
      >
        {/* It always keeps its space, or the list would move when it appears. */}
        <ActionButton
          class={`btn small danger ${faults?.length ? '' : styles.unneeded}`}
          onAct={clear}
        >
          Clear all
        </ActionButton>
        <RefreshButton isReading={isLoading} busy="Reading…" onRefresh={reload} />
      </HealthHead>
      {message && <LoadFailed text={message} />}
      {!faults && isLoading && <Skeleton blocks={[104, 104, 104]} label="Reading the log…" />}
      {faults && !faults.length && !message && !isLoading && (
        <p class={`card ${styles.calm}`} role="status">
          🎉 No errors reported.
        </p>
      )}
      <ul class={styles.faults} aria-busy={isLoading}>
        {faults?.map(fault => (
          <Fault key={fault.fp} fault={fault} now={value!.now} />
        ))}
      </ul>
    </>
  );
}

import { useEffect, useState } from 'preact/hooks';
import { onReconnect } from '../../core/line/line';
import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import type { OpenPhotoReport } from '../../core/stores/photoReportStore';
import { ActionButton } from '../../core/ui/ActionButton';
import { LoadFailed } from '../../core/ui/LoadFailed';
import { PictureOrLetters } from '../../core/ui/PictureOrLetters';
import { Skeleton } from '../../core/ui/Skeleton';
import { useRest } from '../../core/ui/useRest';
import { counted } from '../../domain/base/counted';
import { initials } from '../../domain/clubs/squads';
import { OWNER_NAME } from '../../domain/people/owner';
import { HealthCard } from '../ui/HealthCard';
import styles from './DataHealth.module.css';

const PICTURE_SIZE = 64;
/** The height of a card with one or two reports, in pixels. */
const PLACE = 220;

interface Props {
  photoFlags: Pick<Services['photoFlags'], 'listOpen' | 'resolve'>;
}

/** Pictures that people reported as wrong, to be decided on the spot. */
export function PhotoReports({ photoFlags }: Props) {
  const { value, error, reload } = useLoaded(photoFlags.listOpen, []);
  const [decided, setDecided] = useState<readonly string[]>([]);
  const [hasFailed, setFailed] = useState(false);
  const open = (value ?? []).filter(({ playerId }) => !decided.includes(playerId));
  const list = useRest<HTMLUListElement>(open.length);
  const retry = (): void => {
    setFailed(false);
    reload();
  };
  useEffect(() => (hasFailed ? onReconnect(retry) : undefined), [hasFailed]);
  if (error || hasFailed) {
    return <LoadFailed text="Could not load photo reports." onRetry={retry} />;
  }
  if (!value) return <Skeleton blocks={[PLACE]} />;

  const decide = (report: OpenPhotoReport, action: 'remove' | 'keep'): Promise<void> =>
    photoFlags.resolve(OWNER_NAME, report, action).then(
      () => setDecided(players => [...players, report.playerId]),
      () => setFailed(true),
    );
  return (
    <HealthCard
      title={open.length ? `Photo reports (${open.length})` : 'Photo reports'}
      level={open.length ? 'warn' : 'ok'}
      word={open.length ? 'To decide' : 'None open'}
      label="Photo reports"
    >
      {!open.length && (
        <p class="muted">No open reports. Players can report a wrong picture from their profile.</p>
      )}
      <ul ref={list} class={styles.reports}>
        {open.map(report => (
          <ReportRow
            key={report.playerId}
            report={report}
            onDecide={action => decide(report, action)}
          />
        ))}
      </ul>
    </HealthCard>
  );
}

interface RowProps {
  report: OpenPhotoReport;
  onDecide(action: 'remove' | 'keep'): Promise<void>;
}

function ReportRow({ report: { photo, name, club, count }, onDecide }: RowProps) {
  return (
    <li>
      <PictureOrLetters
        class={styles.photo!}
        src={photo}
        letters={initials(name)}
        name={`Reported picture of ${name}`}
        size={PICTURE_SIZE}
        fontPart={0.36}
      />
      <p>
        <b>{name}</b>
        <span>
          {club} · {counted(count, 'report')}
        </span>
      </p>
      <div>
        <ActionButton class="btn small danger" onAct={() => onDecide('remove')}>
          Remove photo
        </ActionButton>
        <ActionButton class="btn small" onAct={() => onDecide('keep')}>
          Keep
        </ActionButton>
      </div>
    </li>
  );
}

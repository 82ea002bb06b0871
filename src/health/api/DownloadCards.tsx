/*
 * Shows how much is downloaded from the database, once for this device and once for the server.
 * The device's figures come straight from `downloadMeter` in memory and get no verdict. The
 * server's come in as stored records by day: they are sorted newest first, the newest day sets the
 * verdict and the list of areas, and the following lines show the latest days. The month's sum is
 * worked out from all the days passed in, not just those listed.
 */
import { downloadMeter } from '../../core/database/downloadMeter';
import { pageNow } from '../../core/page/pageClock';
import { type Level, LevelMark } from '../../core/ui/Level';
import { childrenOf } from '../../domain/base/childrenOf';
import { isRecord } from '../../domain/base/isRecord';
import {
  type DownloadLevel,
  dayBytes,
  downloadLevel,
  monthDownloads,
  topAreas,
} from '../../domain/health/dlBudget';
import { formatSize } from '../data/storageUsage';
import { countOf, type Stored } from '../reading';
import { HealthCard } from '../ui/HealthCard';
import list from '../ui/HealthCard.module.css';

/**
 * How many lines each list shows at most. The totals are worked out apart from these cuts.
 */
const DEVICE_AREAS = 8;
const SERVER_DAYS = 4;
const SERVER_AREAS = 6;

/**
 * What this very device has read today. A value that changes often counts in full each time, though only the change
 * is sent: too rough for a verdict.
 */
export function DeviceDownloadsCard() {
  // Read anew at each render. The card doesn't subscribe to the meter, so reads made later show up
  // only when it renders again.
  const { total, rows } = downloadMeter.report();
  return (
    <HealthCard title="Database downloads on this device today" word={formatSize(total)}>
      <p>
        {formatSize(total)} so far. Firebase's free plan allows 10 GB a month for everybody
        together, so a single phone should stay far below 5 MB a day. The biggest areas first:
      </p>
      <ul class={list.figures}>
        {rows.slice(0, DEVICE_AREAS).map(({ area, bytes, n }) => (
          <li key={area}>
            <b>{formatSize(bytes)}</b>
            <span>
              · {area} ({n} reads)
            </span>
          </li>
        ))}
      </ul>
    </HealthCard>
  );
}

/**
 * For each verdict: the mark's level, the word in the heading and the sentence in the text. The
 * megabytes named here are only wording. `downloadLevel` makes the choice, so a changed limit
 * there needs a changed sentence here.
 */
const FINDINGS: Readonly<Record<DownloadLevel, readonly [Level, string, string]>> = {
  ok: ['ok', 'Healthy', 'Healthy.'],
  yellow: ['warn', 'Watch it', 'Watch it: over 150 MB a day.'],
  red: ['bad', 'Too much', 'Too much: over 250 MB a day.'],
};

/** What the server's jobs have read, day by day. */
export function ServerDownloadsCard({ days }: { days: Stored }) {
  const title = 'Database downloads by the server (live tick and scheduled jobs)';
  // The days are compared as text, so their keys must sort in order of time, as '2030-01-09' and
  // '2030-01-10' do. A day whose value isn't a record stays in the list as an empty record, so
  // that reading its fields can't throw.
  const newestFirst = childrenOf(days)
    .sort(([a], [b]) => (a < b ? 1 : -1))
    .map(([day, record]) => ({ day, record: isRecord(record) ? record : {} }));
  // Undefined when there are no days at all, which the next check turns into the card without a
  // count. Everything below may rely on a newest day.
  const [newest] = newestFirst;
  if (!newest) {
    return (
      <HealthCard title={title} word="No count yet">
        <p class="muted">No count yet. It fills in from the next live tick.</p>
      </HealthCard>
    );
  }
  const bytes = dayBytes(newest.record);
  // The newest day alone decides the verdict, even if it is still running: a heavy day before it
  // shows in the list but doesn't colour the card.
  const [level, word, sentence] = FINDINGS[downloadLevel(bytes)];
  const month = monthDownloads(days, pageNow());
  const areas = topAreas(newest.record, SERVER_AREAS);
  return (
    <HealthCard title={title} level={level} word={word}>
      <p class="muted">
        Everything the every-minute job downloads, per day (UTC). Firebase's free plan: 10 GB a
        month for everybody together, about 330 MB a day.
      </p>
      <p>
        <LevelMark level={level} />{' '}
        <b>
          {newest.day}: {formatSize(bytes)}
        </b>{' '}
        by the server in total (live tick plus jobs). {sentence} You get a push when a day passes
        250 MB and again at 330 MB.
      </p>
      <p>
        This month so far, counted by the server since {month.first ?? 'the first count'}:{' '}
        <b>{formatSize(month.bytes)}</b> of 10 GB. Phones' own downloads are not in these numbers;
        Firebase Console &gt; Usage has the full total.
      </p>
      <ul class={list.figures}>
        {newestFirst.slice(0, SERVER_DAYS).map(({ day, record }) => (
          <DayLine key={day} day={day} record={record} />
        ))}
      </ul>
      {areas.length > 0 && (
        <>
          <p>Biggest areas on {newest.day}:</p>
          <ul class={list.figures}>
            {areas.map(area => (
              <li key={area.key}>
                <b>{formatSize(area.bytes)}</b>
                <span>· {area.key}</span>
              </li>
            ))}
          </ul>
        </>
      )}
    </HealthCard>
  );
}

/**
 * One day's line. It prints `_total` and `_jobs` as two separate figures, whereas the heading's
 * figure for the newest day comes from `dayBytes`. The part about jobs is dropped when their count
 * is 0.
 */
function DayLine({ day, record }: { day: string; record: Stored }) {
  const jobs = countOf(record._jobs);
  return (
    <li>
      <b>{formatSize(countOf(record._total))}</b>
      <span>
        · {day}{' '}
        <span class="muted">
          ({countOf(record._ticks)} ticks, {countOf(record._saved)} repeat reads avoided)
        </span>
        {jobs > 0 && ` · plus ${formatSize(jobs)} by scheduled jobs`}
      </span>
    </li>
  );
}

import { pageNow } from '../../core/page/pageClock';
import { LevelMark } from '../../core/ui/Level';
import { HOUR_MS } from '../../domain/base/time';
import { timeAgo } from '../../domain/match/matchTimes';
import { HealthCard } from '../ui/HealthCard';
import list from '../ui/HealthCard.module.css';
import styles from './DataHealth.module.css';
import { HealthMeter } from './HealthMeter';
import type { DataHealthReport } from './healthReport';

const FIXTURES_STALE_MS = 36 * HOUR_MS;

export function DataSummary({ report }: { report: DataHealthReport }) {
  const { clubs, players, coaches, wikiHidden, weak, noArt, noCoachPhoto } = report;
  const now = pageNow();
  const hint = wikiHidden > 0 ? `${wikiHidden} old-style pictures hidden` : undefined;
  return (
    <>
      <p class={`muted small ${styles.checked}`}>
        Checked {timeAgo(report.ts, now)} · {clubs} clubs · {players} players
      </p>
      <div class={styles.meters}>
        <HealthMeter label="Player photos" have={report.withPhoto} total={players} hint={hint} />
        <HealthMeter label="Coach photos" have={report.coachesWithPhoto} total={coaches} />
        <HealthMeter label="Club artwork" have={report.artCovered} total={clubs} />
        <HealthMeter label="Club videos" have={report.videosCovered} total={clubs} />
      </div>
      <FreshnessCard report={report} now={now} />
      <Names
        title="Clubs under 80% photos"
        names={weak.map(({ club, have, total }) => `${club} ${have}/${total}`)}
      />
      <Names title="Clubs without artwork" names={noArt} />
      <Names title="Coaches without a photo" names={noCoachPhoto} />
    </>
  );
}

function FreshnessCard({ report, now }: { report: DataHealthReport; now: number }) {
  const { freshness, aiTexts } = report;
  const isStale = (ts: number): boolean => !ts || now - ts > FIXTURES_STALE_MS;
  const stale = freshness.filter(({ ts }) => isStale(ts)).length;
  return (
    <HealthCard
      title="Fixtures freshness"
      level={stale ? 'warn' : freshness.length ? 'ok' : 'none'}
      word={stale ? `${stale} old` : freshness.length ? 'All fresh' : 'No reading'}
      isWide
    >
      <ul class={`${list.rows} ${list.columns}`}>
        {freshness.map(({ league, matches, ts }) => (
          <li key={league} data-level={isStale(ts) ? 'warn' : 'ok'}>
            <span>
              <LevelMark level={isStale(ts) ? 'warn' : 'ok'} />
              {league}
            </span>
            <span>{matches} matches</span>
            <b>
              {timeAgo(ts, now)}
              {isStale(ts) && ' ⚠'}
            </b>
          </li>
        ))}
      </ul>
      <p class="muted">AI texts stored: {aiTexts}</p>
    </HealthCard>
  );
}

function Names({ title, names }: { title: string; names: readonly string[] }) {
  if (!names.length) return null;
  return (
    <HealthCard title={title} level="warn" word={String(names.length)}>
      <p>{names.join(' · ')}</p>
    </HealthCard>
  );
}

import type { ComponentChildren } from 'preact';
import { pageNow } from '../../core/page/pageClock';
import type { Freshness } from '../../core/stores/matches/serverRecords';
import { type Level, LevelMark } from '../../core/ui/Level';
import type { LiveFeedState } from '../../domain/clubs/footballRecords';
import { ACTIVE_LEAGUES } from '../../domain/match/leagues';
import { HealthCard } from '../ui/HealthCard';
import styles from './ApiHealth.module.css';
import { dataFreshness } from './dataFreshness';
import { leagueCoverage } from './leagueCoverage';

interface CardProps {
  title: string;
  note: string;
  /** Stands in the heading while every league is well. */
  calm: string;
  rows: readonly { id: number | string; name: string; level: Level; text: ComponentChildren }[];
}

/** A line for each league; the heading counts those that aren't well. */
function LeaguesCard({ title, note, calm, rows }: CardProps) {
  const count = (level: Level): number => rows.filter(row => row.level === level).length;
  const [bad, warn] = [count('bad'), count('warn')];
  const level = bad ? 'bad' : warn ? 'warn' : 'ok';
  const word = [bad && `${bad} red`, warn && `${warn} amber`].filter(Boolean).join(', ');
  return (
    <HealthCard title={title} level={level} word={word || calm} isWide>
      <p class="muted">{note}</p>
      <ul class={styles.leagues}>
        {rows.map(row => (
          <li key={row.id}>
            <LevelMark level={row.level} />
            <p>
              <b>{row.name}</b> <span class="muted">{row.text}</span>
            </p>
          </li>
        ))}
      </ul>
    </HealthCard>
  );
}

export function DataFreshnessCard({ reading }: { reading: Freshness }) {
  return (
    <LeaguesCard
      title="Data freshness"
      note="Red means a job has probably stopped. Only leagues in season are listed."
      calm="All fresh"
      rows={dataFreshness(ACTIVE_LEAGUES, reading, pageNow())}
    />
  );
}

type Feeds = Readonly<Record<string, LiveFeedState>>;

export function LeagueCoverageCard({ feeds }: { feeds: Feeds | undefined }) {
  const rows = leagueCoverage(ACTIVE_LEAGUES, feeds, pageNow());
  return (
    <LeaguesCard
      title="League coverage"
      note="Where each league's data comes from, and whether the instant live feed watches it."
      calm="All watched"
      rows={rows.map(({ data, live, ...row }) => ({
        ...row,
        text: `Data: ${data} · Live: ${live}`,
      }))}
    />
  );
}

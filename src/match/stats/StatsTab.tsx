/*
 * Shows a match's statistics as cards, after groupMatchStats has sorted the raw rows. Possession
 * comes first, then the key figures, then the remaining groups, and a row appears in just one of
 * these places.
 */
import { Notice } from '../../core/ui/Notice';
import { Skeleton } from '../../core/ui/Skeleton';
import type { MatchDetail, StatLine } from '../../domain/clubs/footballRecords';
import layout from './cards.module.css';
import { FigureCard } from './FigureCard';
import { SplitBar } from './SplitBar';
import { StatRow } from './StatRow';
import styles from './StatsTab.module.css';
import { type GroupedStats, groupMatchStats } from './statGroups';

interface Props {
  /** Undefined until they are known. */
  detail?: Pick<MatchDetail, 'stats'> | null;
}

const LOADING = [96, 210, 150, 150, 120];

export function StatsTab({ detail }: Props) {
  // Undefined and null differ: undefined still waits, while null goes on, counts as no rows and
  // ends in the notice below.
  if (detail === undefined) return <Skeleton blocks={LOADING} label="Loading statistics" />;
  const { possession, key, groups, total } = groupMatchStats(detail?.stats);
  // The total counts usable rows, so a list in which both sides have 0 everywhere gets the notice
  // too.
  if (!total) return <Notice text="📊 Match statistics are not available for this match yet." />;
  return (
    <section class={layout.cards} aria-label="Match statistics">
      {possession && <Possession {...possession} />}
      {key.length > 0 && <Group title="Key stats" rows={key} />}
      {groups.map(group => (
        <Group key={group.title} {...group} />
      ))}
    </section>
  );
}

/**
 * The texts are printed as they came, such as "55%", and the bar is split by the numbers read from
 * them.
 */
function Possession({ home, away, homeText, awayText }: NonNullable<GroupedStats['possession']>) {
  return (
    <div class={`card ${styles.possession}`}>
      <b>{homeText}</b>
      <span>Possession</span>
      <b>{awayText}</b>
      <SplitBar home={home} away={away} />
    </div>
  );
}

function Group({ title, rows }: { title: string; rows: readonly StatLine[] }) {
  return (
    <FigureCard title={title}>
      {rows.map(row => (
        <StatRow key={row.label} {...row} />
      ))}
    </FigureCard>
  );
}

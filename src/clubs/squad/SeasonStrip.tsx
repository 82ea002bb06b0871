import type { FplStats, ScorerRow } from '../../domain/clubs/footballRecords';
import { isPresent } from './fantasyStats';
import styles from './SeasonStrip.module.css';

interface Props {
  /** The player's line among his league's scorers. */
  st?: ScorerRow;
  fpl?: FplStats;
}

const figuresOf = ({ st, fpl }: Props): (readonly [label: string, value: number])[] => {
  const goals = fpl?.goals ?? st?.goals;
  const assists = fpl?.assists ?? st?.assists ?? 0;
  const counts = isPresent(goals) && (goals! > 0 || assists > 0 || fpl);
  return [
    ...(counts
      ? ([
          ['Goals', goals!],
          ['Assists', assists],
        ] as const)
      : []),
    ...(isPresent(fpl?.points) ? ([['Pts', fpl!.points!]] as const) : []),
  ];
};

/** A player's season in three figures, as far as they are known. */
export function SeasonStrip(props: Props) {
  const figures = figuresOf(props);
  if (!figures.length) return null;
  return (
    <dl class={styles.season} aria-label="Season goals and assists">
      {figures.map(([label, value]) => (
        <div key={label}>
          <dt>{label}</dt>
          <dd>{value}</dd>
        </div>
      ))}
    </dl>
  );
}

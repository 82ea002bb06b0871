import type { FplStats } from '../../domain/clubs/footballRecords';
import type { SeasonSum } from '../../domain/clubs/seasonSum';
import { isPresent } from './fantasyStats';
import styles from './SeasonStrip.module.css';

interface Props {
  /** The player's figures in the scorers' tables of all leagues. */
  st?: SeasonSum;
  fpl?: FplStats;
}

const figuresOf = ({ st, fpl }: Props): (readonly [label: string, value: number])[] => {
  // The fantasy game counts one league only, and the scorers' tables leave out players who are far behind.
  const goals = Math.max(fpl?.goals ?? 0, st?.goals ?? 0);
  const assists = Math.max(fpl?.assists ?? 0, st?.assists ?? 0);
  const counts = goals > 0 || assists > 0 || isPresent(fpl?.goals);
  return [
    ...(counts
      ? ([
          ['Goals', goals],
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

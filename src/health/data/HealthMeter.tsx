import { LevelMark } from '../../core/ui/Level';
import { shareLevel } from '../../core/ui/shareLevel';
import { ThinBar } from '../../core/ui/ThinBar';
import list from '../ui/HealthCard.module.css';
import styles from './DataHealth.module.css';

interface Props {
  label: string;
  have: number;
  total: number;
  hint?: string;
}

/** How much there is of what there should be. */
export function HealthMeter({ label, have, total, hint }: Props) {
  const percent = total ? Math.round((have / total) * 100) : 0;
  const level = shareLevel(percent);
  return (
    <section class={`card ${list.card} ${styles.meter}`} aria-label={label} data-level={level}>
      <h2>{label}</h2>
      <b>
        <LevelMark level={level} />
        {percent}%
      </b>
      <ThinBar percent={percent} level={level} />
      <p class="small muted">
        {have} of {total}
        {hint && ` · ${hint}`}
      </p>
    </section>
  );
}

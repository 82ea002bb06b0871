import { useRef } from 'preact/hooks';
import { counted } from '../../domain/base/counted';
import type { MatchVideo } from '../../providers/matchVideos';
import { type RecapRow, recapCounts } from '../../providers/recap';
import { useGrowing } from '../useGrowing';
import { groupByDay } from './groupByDay';
import { RecapCard } from './RecapCard';
import styles from './RecapList.module.css';
import { SteadyCards } from './SteadyCards';

interface Props {
  rows: RecapRow[];
  now: number;
  /** The preferred language of the videos. */
  pref: string;
  onPlay(video: MatchVideo): void;
}

/** Recaps day by day, the newest first. */
export function RecapList({ rows, now, pref, onPlay }: Props) {
  // A card that once led the list stays large: a new one above must not change those below.
  const leaders = useRef(new Set<unknown>());
  leaders.current.add(rows[0]?.match.id);
  const { matches, videos } = recapCounts(rows);
  const drawn = useGrowing(rows.length);
  return (
    <SteadyCards class={styles.days} rows={rows}>
      <p class={styles.total}>
        {`${counted(matches, 'match', 'matches')} · ${counted(videos, 'video')}`}
      </p>
      {groupByDay(rows.slice(0, drawn), now).map(day => (
        <section key={day.heading} aria-label={day.heading}>
          <h2>{day.heading}</h2>
          <div class={styles.grid}>
            {day.rows.map(row => (
              <RecapCard
                key={row.match.id}
                row={row}
                now={now}
                pref={pref}
                isLarge={leaders.current.has(row.match.id)}
                onPlay={onPlay}
              />
            ))}
          </div>
        </section>
      ))}
    </SteadyCards>
  );
}

/*
 * Shows ready-made groups of figures, a card for each group and a row for each figure. The texts h
 * and a are printed, while the numbers hv and av decide which side is marked and how the bar is
 * split.
 */
import type { InsightGroup } from '../../domain/clubs/footballRecords';
import { FigureCard } from './FigureCard';
import { SplitBar } from './SplitBar';
import styles from './StatRow.module.css';
import { SIDE_COLORS } from './sideColors';

const sideColors = { '--home': SIDE_COLORS.home, '--away': SIDE_COLORS.away };

/** The figures of a finished match, group by group. */
export function StatGroups({ groups }: { groups: readonly InsightGroup[] }) {
  return groups.map(({ g, items }) => (
    <FigureCard key={g} title={g}>
      {(items ?? []).map(({ n, h, a, hv, av }) => (
        <div key={n} class={styles.row} style={sideColors}>
          <b data-more={hv > av || undefined}>{h}</b>
          <span>{n}</span>
          <b data-more={av > hv || undefined}>{a}</b>
          <ThinBar home={hv} away={av} />
        </div>
      ))}
    </FigureCard>
  ));
}

/** Where nothing was counted, half a bar is drawn. */
function ThinBar({ home, away }: { home: number; away: number }) {
  // With 0 and 0 SplitBar would draw neither part, so a 1 to 0 split is placed in a half-width
  // wrapper instead.
  return home + away > 0 ? (
    <SplitBar thin home={home} away={away} />
  ) : (
    <div class={styles.half}>
      <SplitBar thin home={1} away={0} />
    </div>
  );
}

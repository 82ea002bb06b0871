/*
 * Draws momentum as one bar a minute around a centre line, with the strongest value setting the
 * height of the others.
 */
import type { MatchStats } from '../../domain/clubs/footballRecords';
import { FigureCard } from './FigureCard';
import styles from './MomentumGraph.module.css';
import { SideNames } from './SideNames';
import { SIDE_COLORS } from './sideColors';

interface Props {
  points: MatchStats['graph'];
  home: string;
  away: string;
}

const FEWEST_POINTS = 5;
const FULL = 90;
const LEAST_SCALE = 60;
const HEIGHT = 40;
/**
 * Bars start at 20 and reach 19 at most, so one unit stays free at the top and bottom edges.
 */
const CENTRE = HEIGHT / 2;
const HIGHEST_BAR = 19;
const BAR_WIDTH = 0.9;

/** Who pressed whom, minute by minute: home's bars rise, away's hang. */
export function MomentumGraph({ points, home, away }: Props) {
  if (points.length < FEWEST_POINTS) return null;
  // The floor keeps a quiet match looking quiet: a peak of 30 is drawn 30 / 60 × 19 = 9.5 high,
  // while a peak of 80 becomes the scale itself and fills 19.
  const scale = Math.max(LEAST_SCALE, ...points.map(([, value]) => Math.abs(value)));
  // Minutes past 90 widen the drawing, so late bars aren't cut off.
  const width = Math.max(FULL, ...points.map(([minute]) => minute));
  return (
    <FigureCard title="Who was on top" label="Match momentum">
      <svg
        class={styles.graph}
        viewBox={`0 0 ${width} ${HEIGHT}`}
        preserveAspectRatio="none"
        role="img"
        aria-label="Momentum graph"
      >
        <path d={`M0 ${CENTRE}h${width}`} />
        {points.map(([minute, value]) => {
          const height = (Math.abs(value) / scale) * HIGHEST_BAR;
          return (
            <rect
              key={minute}
              x={minute - BAR_WIDTH / 2}
              y={value >= 0 ? CENTRE - height : CENTRE}
              width={BAR_WIDTH}
              height={height}
              fill={value >= 0 ? SIDE_COLORS.home : SIDE_COLORS.away}
            />
          );
        })}
      </svg>
      <SideNames home={`▲ ${home}`} away={`▼ ${away}`} />
    </FigureCard>
  );
}

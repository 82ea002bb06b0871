import type { MatchShot } from '../../domain/clubs/footballRecords';
import styles from './ShotMap.module.css';
import { SideNames } from './SideNames';
import { SIDE_COLORS } from './sideColors';

interface Props {
  shots: readonly MatchShot[];
  home: string;
  away: string;
}

type Outcome = MatchShot['k'];

export const SHOT_OUTCOMES: Readonly<Record<Outcome, string>> = {
  goal: 'Goal',
  save: 'Saved',
  miss: 'Off target',
  block: 'Blocked',
  post: 'Hit the post',
};

const WIDTH = 66;
const LENGTH = 98;
/** How deep each half of the drawing is; a shot from farther away is on its edge. */
const DEEPEST = 32;

/** Seen by a side that attacks upwards: distance from the goal, then from its left. */
const spotOf = ({ x, y }: MatchShot): string =>
  `translate(${1 + (y / 100) * WIDTH} ${Math.min(DEEPEST, (x / 100) * LENGTH)})`;

/** Both sides' shots on two halves: home attacks up, away down. */
export function ShotMap({ shots, home, away }: Props) {
  if (!shots.length) return null;
  const countOf = (side: number): number => shots.filter(({ s }) => s === side).length;
  const summary = `Shots: ${home} ${countOf(0)}, ${away} ${countOf(1)}`;
  return (
    <section class={`card ${styles.card}`} aria-label="Shot map">
      <svg viewBox="-1 -4 70 76" role="img" aria-label={summary}>
        <rect class={styles.ground} x="-1" y="-4" width="70" height="76" />
        <Half shots={shots.filter(({ s }) => s === 0)} color={SIDE_COLORS.home} />
        <g transform="rotate(180 34 34)">
          <Half shots={shots.filter(({ s }) => s === 1)} color={SIDE_COLORS.away} />
        </g>
      </svg>
      <SideNames home={`${home} ↑`} away={`↓ ${away}`} />
      <p class={styles.legend}>
        {(Object.keys(SHOT_OUTCOMES) as Outcome[]).map(outcome => (
          <span key={outcome}>
            <svg viewBox="-3 -3 6 6" aria-hidden="true">
              <Shot outcome={outcome} />
            </svg>
            {SHOT_OUTCOMES[outcome]}
          </span>
        ))}
      </p>
    </section>
  );
}

function Half({ shots, color }: { shots: readonly MatchShot[]; color: string }) {
  // Goals lie on top of the others.
  const inOrder = [...shots].sort((a, b) => Number(a.k === 'goal') - Number(b.k === 'goal'));
  return (
    <g style={{ color }}>
      <path class={styles.light} d="M-1-4h70v38H-1z" />
      <path
        class={styles.lines}
        d="M1 33V0h66v33M14 0v16h40V0M25 0v5.5h18V0M26.3 16a9.15 9.15 0 0 0 15.4 0"
      />
      <path class={styles.goal} d="M30.3 0v-2h7.4v2" />
      {inOrder.map((shot, place) => (
        <g key={place} transform={spotOf(shot)}>
          <title>{`${shot.m}' ${shot.n}: ${SHOT_OUTCOMES[shot.k]}`}</title>
          <Shot outcome={shot.k} />
        </g>
      ))}
    </g>
  );
}

/** Each outcome has a shape of its own, so that colour isn't the only difference. */
function Shot({ outcome }: { outcome: Outcome }) {
  switch (outcome) {
    case 'goal':
      return (
        <>
          <circle r="2.6" fill="currentColor" stroke="#fff" stroke-width=".5" />
          <path d="M0-1.7.5-.6 1.6-.5.8.3 1 1.4 0 .8-1 1.4-.8.3-1.6-.5-.5-.6z" fill="#fff" />
        </>
      );
    case 'save':
      return <circle r="1.5" fill="currentColor" />;
    case 'post':
      return <path d="M0-1.9 1.9 0 0 1.9-1.9 0z" fill="currentColor" />;
    case 'block':
      return (
        <path d="M-1.3-1.3h2.6v2.6h-2.6z" fill="none" stroke="currentColor" stroke-width=".6" />
      );
    default:
      return <circle r="1.3" fill="none" stroke="currentColor" stroke-width=".6" />;
  }
}

/*
 * Draws the pass arrow, the waves in the net, the confetti and the card as one SVG layer over the
 * stage. Each part appears only while the sample holds something for it, and its look follows from
 * the sample's progress or opacity alone, so there are no timers here. Pitch places become px
 * through the place function, and lengths are multiplied by scale to keep pace with the figures.
 */
import type { ReplaySample } from '../sample';
import type { Spot } from '../spots';
import styles from './ReplayStage.module.css';

/** Everything that is drawn between and above the players; all sizes are px at scale 1. */

interface Props {
  sample: ReplaySample;
  /** From the pitch to px on the stage. */
  place(spot: Spot): Spot;
  scale: number;
}

const HEAD_BACK = 7;
const HEAD_OPENS = 0.45;

function Pass({ pass, place, scale }: Props & { pass: NonNullable<ReplaySample['pass']> }) {
  const [from, to] = [place(pass.from), place(pass.to)];
  const angle = Math.atan2(to.y - from.y, to.x - from.x);
  // Goes 7 px back from the tip, turned 0.45 radians to either side. For a pass straight to the
  // right at scale 1 the corners lie 6.3 px back and 3 px above and below the line.
  const corner = (turn: number) =>
    `${to.x - HEAD_BACK * scale * Math.cos(angle + turn)} ${to.y - HEAD_BACK * scale * Math.sin(angle + turn)}`;
  return (
    <g opacity={pass.a} class={styles.pass}>
      <line
        x1={from.x}
        y1={from.y}
        x2={to.x}
        y2={to.y}
        stroke-width={2 * scale}
        stroke-dasharray={`${5 * scale} ${4 * scale}`}
      />
      <path d={`M${to.x} ${to.y}L${corner(HEAD_OPENS)}L${corner(-HEAD_OPENS)}Z`} />
    </g>
  );
}

/** Two waves in the net, the second a little later. */
function Ripple({ ripple, place, scale }: Props & { ripple: NonNullable<ReplaySample['ripple']> }) {
  const { x, y } = place(ripple);
  return [0, 0.22].map(delay => {
    // The late wave is squeezed into the time that is left, so both end at 1: at p 0.61 it has run
    // (0.61 - 0.22) / 0.78 = 0.5. Until it starts, part is 0 and nothing is drawn.
    const part = Math.max(0, (ripple.p - delay) / (1 - delay));
    return part ? (
      <ellipse
        key={delay}
        cx={x}
        cy={y}
        rx={(5 + 23 * part) * scale}
        ry={(7 + 31 * part) * scale}
        opacity={1 - part}
        class={styles.ripple}
      />
    ) : null;
  });
}

const PIECE = { width: 6, height: 9 };

/** All pieces of one colour are one shape. */
function Confetti({ sample, place, scale }: Props) {
  const shapes = new Map<string, string>();
  for (const piece of sample.confetti) {
    const { x, y } = place(piece);
    const turn = (piece.rot * Math.PI) / 180;
    const across = (piece.s * scale * PIECE.width) / 2;
    const down = (piece.s * scale * PIECE.height) / 2;
    // Half the width and half the height as turned vectors; their sums and differences give the
    // four corners, in order round the piece.
    const [ax, ay] = [Math.cos(turn) * across, Math.sin(turn) * across];
    const [dx, dy] = [-Math.sin(turn) * down, Math.cos(turn) * down];
    const corners = [
      [-ax - dx, -ay - dy],
      [ax - dx, ay - dy],
      [ax + dx, ay + dy],
      [dx - ax, dy - ay],
    ].map(([cx, cy]) => `${(x + cx!).toFixed(1)} ${(y + cy!).toFixed(1)}`);
    shapes.set(piece.c, `${shapes.get(piece.c) ?? ''}M${corners.join('L')}Z`);
  }
  // The first piece's opacity serves for all shapes, and Effects renders this only when there is a
  // piece.
  return [...shapes].map(([color, d]) => (
    <path key={color} d={d} fill={color} opacity={sample.confetti[0]!.a} />
  ));
}

const CARD = { width: 15, height: 21, low: 50, rises: 30 };

function Card({ card, place, scale }: Props & { card: NonNullable<ReplaySample['card']> }) {
  const { x, y } = place(card);
  const grown = (0.4 + 0.6 * card.p) * scale;
  // The card's middle climbs from 39.5 to 69.5 px above its spot. The rectangle is drawn round the
  // origin, so it grows from its own middle.
  const middle = y - (CARD.low + CARD.rises * card.p - CARD.height / 2) * scale;
  return (
    <rect
      x={-CARD.width / 2}
      y={-CARD.height / 2}
      width={CARD.width}
      height={CARD.height}
      rx="2"
      fill={card.color}
      opacity={card.p}
      transform={`translate(${x} ${middle}) scale(${grown})`}
      class={styles.card}
    />
  );
}

export function Effects(props: Props) {
  const { pass, ripple, confetti, card } = props.sample;
  return (
    <svg class={styles.effects} aria-hidden="true">
      {pass && <Pass {...props} pass={pass} />}
      {ripple && <Ripple {...props} ripple={ripple} />}
      {confetti.length > 0 && <Confetti {...props} />}
      {card && <Card {...props} card={card} />}
    </svg>
  );
}

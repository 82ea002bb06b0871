/** What both pitch drawings share: their paints, and a goal. */

interface PaintProps {
  /** Sets this drawing's paints apart from another one's on the page. */
  id: string;
}

/**
 * Supplies the gradients, net pattern, goal, colours and line style that the horizontal and
 * vertical pitches are put together from. A drawing renders the paints once with its id, and its
 * goals and overlays then refer to them by that id plus a suffix, so the same id has to be passed
 * to all of them.
 */
export function PitchPaints({ id }: PaintProps) {
  return (
    <defs>
      <radialGradient id={`${id}-light`} cx="50%" cy="36%" r="80%">
        <stop offset="0" stop-color="#fff" stop-opacity="0.2" />
        <stop offset="1" stop-color="#fff" stop-opacity="0" />
      </radialGradient>
      <radialGradient id={`${id}-dusk`} cx="50%" cy="50%" r="74%">
        <stop offset="0.55" stop-color="#000" stop-opacity="0" />
        <stop offset="1" stop-color="#000" stop-opacity="0.46" />
      </radialGradient>
      <pattern
        id={`${id}-net`}
        width="1.3"
        height="1.3"
        patternUnits="userSpaceOnUse"
        patternTransform="rotate(45)"
      >
        <path d="M0 0H1.3M0 0V1.3" stroke="#fff" stroke-opacity="0.6" stroke-width="0.16" />
      </pattern>
    </defs>
  );
}

interface GoalProps extends PaintProps {
  x: number;
  y: number;
  width: number;
  height: number;
  /** The three outer sides. */
  frame: string;
}

/**
 * The rest props are exactly the rectangle's position and size, so both rectangles cover the same
 * area, the net over a faint white.
 */
export function Goal({ id, frame, ...box }: GoalProps) {
  return (
    <>
      <rect {...box} fill="#fff" fill-opacity="0.1" />
      <rect {...box} fill={`url(#${id}-net)`} />
      <path d={frame} fill="none" stroke="#fff" stroke-width="0.7" stroke-linejoin="round" />
    </>
  );
}

export const GRASS = ['#20803f', '#1a6a33'] as const;
/**
 * Has to be even, since the drawings paint every second stripe over the base grass; their stripe
 * widths are worked out for 12.
 */
export const STRIPES = 12;

export const LINES = {
  fill: 'none',
  stroke: '#fff',
  'stroke-opacity': 0.8,
  'stroke-width': 0.5,
} as const;

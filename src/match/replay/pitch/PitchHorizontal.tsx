/*
 * Draws the side-on pitch as one SVG in layers, where later shapes cover earlier ones: grass,
 * stripes, light, lines, spots, goals. The dusk gradient comes last, so it darkens the edges of
 * everything below it.
 */
import { useId } from 'preact/hooks';
import { Goal, GRASS, LINES, PitchPaints, STRIPES } from './PitchParts';

/**
 * The viewBox width of 111 divided by the 12 stripes; a change to either needs a new value here.
 */
const STRIPE = 9.25;

/**
 * Touchlines and goal lines run from 1 to 104 and 1 to 67, with the centre at 52.5, 34. Each piece
 * starts with an absolute M, so they can be joined without a separator.
 */
const MARKINGS = [
  'M1 1H104V67H1ZM52.5 1V67',
  'M43.35 34a9.15 9.15 0 1 0 18.3 0a9.15 9.15 0 1 0 -18.3 0',
  // Penalty areas, goal areas, penalty arcs.
  'M1 13.85H17.5V54.15H1M104 13.85H87.5V54.15H104',
  'M1 24.85H6.5V43.15H1M104 24.85H98.5V43.15H104',
  'M17.5 27.5A9.15 9.15 0 0 1 17.5 40.5M87.5 27.5A9.15 9.15 0 0 0 87.5 40.5',
  'M2.4 1A1.4 1.4 0 0 1 1 2.4M102.6 1A1.4 1.4 0 0 0 104 2.4',
  'M2.4 67A1.4 1.4 0 0 0 1 65.6M102.6 67A1.4 1.4 0 0 1 104 65.6',
].join('');

/** The pitch from the side: home's goal is on the left. */
export function PitchHorizontal() {
  const id = useId();
  return (
    <svg viewBox="-3 -2 111 72" role="img" aria-label="Schematic pitch">
      <PitchPaints id={id} />
      <rect x="-3" y="-2" width="111" height="72" fill={GRASS[0]} />
      {Array.from({ length: STRIPES / 2 }, (_, pair) => (
        <rect
          key={pair}
          x={-3 + (2 * pair + 1) * STRIPE}
          y="-2"
          width={STRIPE}
          height="72"
          fill={GRASS[1]}
        />
      ))}
      <rect x="-3" y="-2" width="111" height="72" fill={`url(#${id}-light)`} />
      <path d={MARKINGS} {...LINES} />
      <g fill="#fff" fill-opacity="0.9">
        <circle cx="52.5" cy="34" r="0.6" />
        <circle cx="11" cy="34" r="0.5" />
        <circle cx="94" cy="34" r="0.5" />
      </g>
      <Goal id={id} x={-2.4} y={30.3} width={3.4} height={7.4} frame="M1 30.3H-2.4V37.7H1" />
      <Goal id={id} x={104} y={30.3} width={3.4} height={7.4} frame="M104 30.3H107.4V37.7H104" />
      <rect x="-3" y="-2" width="111" height="72" fill={`url(#${id}-dusk)`} />
    </svg>
  );
}

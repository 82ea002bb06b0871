/*
 * Draws the upright pitch in the same layers as the horizontal one, with goals at the top and
 * bottom. Its coordinates are written out separately, not rotated, so a change to the markings has
 * to be made in both drawings.
 */
import { useId } from 'preact/hooks';
import { Goal, GRASS, LINES, PitchPaints, STRIPES } from './PitchParts';

/**
 * The height of 106 over 12 stripes, rounded up: the last stripe ends at 103.08, just past the
 * edge at 103, so no gap shows.
 */
const STRIPE = 8.84;

const MARKINGS = [
  'M1 1H67V99H1ZM1 50H67',
  'M24.85 50a9.15 9.15 0 1 0 18.3 0a9.15 9.15 0 1 0 -18.3 0',
  // Penalty areas, goal areas, penalty arcs.
  'M14 1V16H54V1M14 99V84H54V99',
  'M25 1V6.5H43V1M25 99V93.5H43V99',
  'M26.34 16A9.15 9.15 0 0 0 41.66 16M26.34 84A9.15 9.15 0 0 1 41.66 84',
  'M2.4 1A1.4 1.4 0 0 1 1 2.4M65.6 1A1.4 1.4 0 0 0 67 2.4',
  'M2.4 99A1.4 1.4 0 0 0 1 97.6M65.6 99A1.4 1.4 0 0 1 67 97.6',
].join('');

/** The pitch from behind a goal. Screen readers skip it: what is laid out on it says everything. */
export function PitchVertical() {
  // Gradient and pattern ids are global to the page, so two pitches with equal ids could pick up
  // each other's paints.
  const id = useId();
  return (
    <svg viewBox="-2 -3 72 106" aria-hidden="true">
      <PitchPaints id={id} />
      <rect x="-2" y="-3" width="72" height="106" fill={GRASS[0]} />
      {Array.from({ length: STRIPES / 2 }, (_, pair) => (
        <rect
          key={pair}
          x="-2"
          y={-3 + (2 * pair + 1) * STRIPE}
          width="72"
          height={STRIPE}
          fill={GRASS[1]}
        />
      ))}
      <rect x="-2" y="-3" width="72" height="106" fill={`url(#${id}-light)`} />
      <path d={MARKINGS} {...LINES} />
      <g fill="#fff" fill-opacity="0.9">
        <circle cx="34" cy="50" r="0.6" />
        <circle cx="34" cy="11" r="0.5" />
        <circle cx="34" cy="89" r="0.5" />
      </g>
      <Goal id={id} x={30.3} y={-2.4} width={7.4} height={3.4} frame="M30.3 1V-2.4H37.7V1" />
      <Goal id={id} x={30.3} y={99} width={7.4} height={3.4} frame="M30.3 99V102.4H37.7V99" />
      <rect x="-2" y="-3" width="72" height="106" fill={`url(#${id}-dusk)`} />
    </svg>
  );
}

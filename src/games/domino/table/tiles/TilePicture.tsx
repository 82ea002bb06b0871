import type { JSX } from 'preact';

/** Pictures of tiles. A half is 100 units wide; the element that holds a picture gives it its size. */

type Point = readonly [x: number, y: number];

/** Where each number's pips lie, from the middle of the half, in steps of `PIP_STEP`. */
const PIPS: readonly (readonly Point[])[] = [
  [],
  [[0, 0]],
  [
    [-1, -1],
    [1, 1],
  ],
  [
    [-1, -1],
    [0, 0],
    [1, 1],
  ],
  [
    [-1, -1],
    [1, -1],
    [-1, 1],
    [1, 1],
  ],
  [
    [-1, -1],
    [1, -1],
    [0, 0],
    [-1, 1],
    [1, 1],
  ],
  [
    [-1, -1],
    [1, -1],
    [-1, 0],
    [1, 0],
    [-1, 1],
    [1, 1],
  ],
];
const PIP_STEP = 23;

interface Standing {
  /** Upright, with the first half on top; otherwise lying, with the first half on the left. */
  upright?: boolean;
}

interface PieceProps extends Standing {
  children: JSX.Element | (JSX.Element | JSX.Element[])[];
}

function Piece({ upright, children }: PieceProps) {
  return (
    <svg viewBox={upright ? '0 0 100 200' : '0 0 200 100'} aria-hidden="true">
      {children}
    </svg>
  );
}

const inset = (upright: boolean | undefined, by: number, radius: number) => ({
  x: by,
  y: by,
  width: (upright ? 100 : 200) - by * 2,
  height: (upright ? 200 : 100) - by * 2,
  rx: radius,
});

const pips = (number: number, [x, y]: Point): JSX.Element[] =>
  (PIPS[number] ?? []).map(([dx, dy]) => (
    <circle
      key={`${dx}${dy}`}
      cx={x + dx * PIP_STEP}
      cy={y + dy * PIP_STEP}
      r={number === 6 ? 8 : 9}
      fill="url(#dmPip)"
    />
  ));

interface TilePictureProps extends Standing {
  a: number;
  b: number;
}

export function TilePicture({ a, b, upright }: TilePictureProps) {
  return (
    <Piece upright={upright}>
      <rect {...inset(upright, 2, 15)} fill="url(#dmFace)" stroke="#8f6e47" stroke-width="2.5" />
      <rect {...inset(upright, 6, 11)} fill="none" stroke="#fff" stroke-opacity="0.6" />
      <path
        d={upright ? 'M16 100H84' : 'M100 16V84'}
        stroke="#a98a60"
        stroke-width="3"
        stroke-linecap="round"
      />
      <circle cx={upright ? 50 : 100} cy={upright ? 100 : 50} r="5.5" fill="url(#dmBrass)" />
      {pips(a, [50, 50])}
      {pips(b, upright ? [50, 150] : [150, 50])}
    </Piece>
  );
}

export function BackPicture({ upright }: Standing) {
  return (
    <Piece upright={upright}>
      <rect {...inset(upright, 2, 15)} fill="url(#dmBack)" stroke="#a8752f" stroke-width="3" />
      <rect {...inset(upright, 9, 10)} fill="none" stroke="#dcae62" stroke-opacity="0.5" />
      <path
        d={upright ? 'M50 70 70 100 50 130 30 100Z' : 'M100 22 130 50 100 78 70 50Z'}
        fill="none"
        stroke="#dcae62"
        stroke-width="3"
      />
    </Piece>
  );
}

const GRADIENTS = {
  dmFace: ['#fffaf0', '#e6d5b3'],
  dmPip: ['#4a2d18', '#140a05'],
  dmBrass: ['#f6d894', '#9a6829'],
  dmBack: ['#6d4227', '#3c2114'],
};

/** The colours of all tile pictures. They are in the page once, at the top of the game. */
export function PictureDefs() {
  return (
    <svg width="0" height="0" style="position:absolute" aria-hidden="true">
      <defs>
        {Object.entries(GRADIENTS).map(([id, [from, to]]) => (
          <linearGradient key={id} id={id} x2="1" y2="1">
            <stop stop-color={from} />
            <stop offset="1" stop-color={to} />
          </linearGradient>
        ))}
      </defs>
    </svg>
  );
}

/*
 * A shower of confetti on a canvas laid over the stage. The pieces are made once, and then each
 * animation frame computes a new state from the time gone by and paints it, until the state
 * becomes null and the canvas is removed. Making and stepping touch no elements, and the running
 * state lives only inside `startConfetti`.
 */
import type { Rng } from '../../types';
import type { TableDesk } from '../tableState';
import { stageOf } from './stage';

/** Sizes are in pixels, speeds in pixels per 60th of a second. */

const PIECES = 140;
const LIFE_MS = 3_600;
const FRAME_MS = 1000 / 60;
const COLOURS = ['#f6d894', '#3cc5b2', '#e05470', '#6b97f2', '#fffaf0'];

interface Piece {
  x: number;
  y: number;
  size: number;
  /**
   * In radians, like `spin`, which is added to it.
   */
  turn: number;
  drift: number;
  fall: number;
  spin: number;
  colour: string;
}

export interface Confetti {
  age: number;
  pieces: Piece[];
}

interface Size {
  width: number;
  height: number;
}

/**
 * Pieces start up to half a height above the top edge, so they come in one after another. Each
 * falls 2 to 6 pixels per 60th of a second and drifts at most 1.5 sideways.
 */
export const throwConfetti = ({ width, height }: Size, rng: Rng = Math.random): Confetti => ({
  age: 0,
  pieces: Array.from({ length: PIECES }, (_, index) => ({
    x: rng() * width,
    y: -rng() * (height / 2),
    size: 5 + rng() * 6,
    turn: rng() * Math.PI,
    drift: (rng() * 2 - 1) * 1.5,
    fall: 2 + rng() * 4,
    spin: (rng() * 2 - 1) * 0.15,
    colour: COLOURS[index % COLOURS.length]!,
  })),
});

/** Null once it is over. */
export const stepConfetti = ({ age, pieces }: Confetti, elapsedMs: number): Confetti | null => {
  if (age + elapsedMs >= LIFE_MS) return null;
  // Movement follows time, not the number of frames: after 50 ms this is 3, and a piece with a
  // `fall` of 4 sinks by 12 pixels.
  const frames = elapsedMs / FRAME_MS;
  return {
    age: age + elapsedMs,
    pieces: pieces.map(piece => ({
      ...piece,
      x: piece.x + piece.drift * frames,
      y: piece.y + piece.fall * frames,
      turn: piece.turn + piece.spin * frames,
    })),
  };
};

const paint = (context: CanvasRenderingContext2D, { pieces }: Confetti, size: Size): void => {
  context.clearRect(0, 0, size.width, size.height);
  for (const { x, y, size: wide, turn, colour } of pieces) {
    context.save();
    context.translate(x, y);
    context.rotate(turn);
    context.fillStyle = colour;
    // Drawn around the origin, which was moved to the piece, so that it turns about its own
    // centre.
    context.fillRect(-wide / 2, -wide * 0.3, wide, wide * 0.6);
    context.restore();
  }
};

export const startConfetti = (desk: TableDesk): void => {
  const stage = stageOf(desk);
  const canvas = document.createElement('canvas');
  const context = canvas.getContext('2d');
  if (!stage || !context) return;
  const size = { width: stage.clientWidth, height: stage.clientHeight };
  Object.assign(canvas, { className: 'dm-confetti', ...size });
  stage.append(canvas);

  let confetti: Confetti | null = throwConfetti(size);
  let last = performance.now();
  const frame = (now: number): void => {
    // A frame's timestamp can lie before the `last` taken at the start, and time must not run
    // backwards. A canvas that was removed with the table ends the loop.
    confetti = canvas.isConnected ? stepConfetti(confetti!, Math.max(0, now - last)) : null;
    last = now;
    if (!confetti) {
      canvas.remove();
      return;
    }
    paint(context, confetti, size);
    requestAnimationFrame(frame);
  };
  requestAnimationFrame(frame);
};

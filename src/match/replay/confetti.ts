import { clamp } from '../../domain/base/clamp';
import { seededRandom } from '../../domain/base/seededRandom';
import type { Spot } from './spots';

export interface ConfettiPiece extends Spot {
  /** Degrees. */
  rot: number;
  c: string;
  /** Opacity. */
  a: number;
  /** Size. */
  s: number;
}

export const CONFETTI_MS = 2200;
const PIECES = 40;
const FADE_MS = 800;
/** In percent of the pitch per second squared. */
const GRAVITY = 70;

/** A burst's pieces a while after it; the same burst always throws them the same way. */
export const confettiAt = (
  elapsed: number,
  burst: Spot & { colors: readonly string[] },
  count = PIECES,
  life = CONFETTI_MS,
): ConfettiPiece[] => {
  const random = seededRandom(Math.round(burst.x * 7 + burst.y * 13 + 11));
  const seconds = elapsed / 1000;
  /** From the right-hand goal the pieces fly back over the pitch. */
  const along = burst.x > 50 ? -1 : 1;
  const a = clamp(1 - (elapsed - (life - FADE_MS)) / FADE_MS, 0, 1);
  return Array.from({ length: count }, () => {
    const angle = -Math.PI / 2 + (random() - 0.5) * 2.4;
    const speed = 26 + 40 * random();
    const rot = 360 * random();
    const spin = 540 * random() - 270;
    const c = burst.colors[Math.floor(random() * burst.colors.length)]!;
    const s = 0.7 + 0.6 * random();
    return {
      x: burst.x + Math.cos(angle) * speed * along * 0.9 * seconds,
      y: burst.y + Math.sin(angle) * speed * seconds + (GRAVITY / 2) * seconds ** 2,
      rot: rot + spin * seconds,
      c,
      a,
      s,
    };
  });
};

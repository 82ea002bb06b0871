import { type LockSounds, lockSounds } from '../lockSounds';
import { quietly } from '../quietly';
import { createShatter, type ShatterOptions, type ShatterScene } from './shatter';
import { T } from './timeline';

/** The scene ends this long after its planned end, even when no frame ever comes. */
const SPARE_MS = 600;
const MAX_DRIFT_PX = 60;

/** The sixth slow frame lowers the quality, the fifth stalled one ends the scene. */
const SLOW = { from: 40, to: 700, gap: 42, allowed: 5 } as const;
const STALLED = { from: 300, gap: 140, allowed: 4 } as const;

export interface Pace {
  slow: number;
  stalled: number;
}

/** What late frames ask for, with `elapsed` and the gap to the frame before in ms. */
export const judgeFrame = (pace: Pace, elapsed: number, gap: number): 'drop' | 'end' | 'go' => {
  if (elapsed > STALLED.from && gap > STALLED.gap) pace.stalled += 1;
  if (pace.stalled > STALLED.allowed) return 'end';
  const isSlow = elapsed >= SLOW.from && elapsed <= SLOW.to && gap > SLOW.gap;
  if (isSlow) pace.slow += 1;
  return isSlow && pace.slow > SLOW.allowed ? 'drop' : 'go';
};

/** The person does something else: the scene makes room. */
const LEAVING = ['wheel', 'touchmove', 'keydown', 'pagehide', 'hashchange'] as const;
const LISTENING = { capture: true, passive: true };

const playing = new WeakSet<HTMLElement>();

const startSounds = ({ matL, matR }: ShatterScene, sounds: LockSounds): (() => void) => {
  if (!sounds.isOn()) return () => {};
  sounds.scene({ matL, matR, strikeAt: T.strike / 1000, slamAt: T.hit / 1000 });
  const timers = [
    setTimeout(() => sounds.vibrate([18, 30, 60]), T.strike),
    setTimeout(() => sounds.vibrate([40]), T.hit),
  ];
  return () => {
    timers.forEach(clearTimeout);
    sounds.hush();
  };
};

/** Runs a built scene and resolves once nothing of it is left. */
const run = (card: HTMLElement, scene: ShatterScene, sounds: LockSounds | null): Promise<void> =>
  new Promise(resolve => {
    const start = performance.now();
    const top = card.getBoundingClientRect().top;
    const pace: Pace = { slow: 0, stalled: 0 };
    let last = start;
    let frame = 0;
    let ended = false;
    const stopSounds = sounds && quietly(() => startSounds(scene, sounds));

    const end = (): void => {
      if (ended) return;
      ended = true;
      cancelAnimationFrame(frame);
      clearTimeout(safety);
      for (const event of LEAVING) window.removeEventListener(event, end, LISTENING);
      document.removeEventListener('visibilitychange', end, LISTENING);
      if (performance.now() - start < scene.duration) stopSounds?.();
      quietly(() => scene.destroy());
      resolve();
    };

    const draw = (now: number): void => {
      const elapsed = now - start;
      const verdict = judgeFrame(pace, elapsed, now - last);
      last = now;
      if (verdict === 'drop') scene.dropQuality();
      // Asked before the scene changes anything, so that the browser needn't lay out the page twice.
      const hasMoved = Math.abs(card.getBoundingClientRect().top - top) > MAX_DRIFT_PX;
      const isDrawn =
        verdict !== 'end' &&
        quietly(() => {
          scene.render(elapsed);
          return true;
        });
      const isOver = elapsed >= scene.duration || !card.isConnected || document.hidden || hasMoved;
      if (isDrawn && !isOver) frame = requestAnimationFrame(draw);
      else end();
    };

    const safety = setTimeout(end, scene.duration + SPARE_MS);
    for (const event of LEAVING) window.addEventListener(event, end, LISTENING);
    document.addEventListener('visibilitychange', end, LISTENING);
    frame = requestAnimationFrame(draw);
  });

/**
 * Plays the scene over a card. Resolves true once a scene was shown and has ended, early or not, and
 * false when none could be built; never rejects.
 */
export const playShatter = async (
  card: HTMLElement | null,
  options: ShatterOptions = {},
): Promise<boolean> => {
  if (!card || playing.has(card)) return false;
  const scene = quietly(() => createShatter(card, options));
  if (!scene) return false;
  playing.add(card);
  try {
    await run(card, scene, options.sound === false ? null : lockSounds());
  } finally {
    playing.delete(card);
  }
  return true;
};

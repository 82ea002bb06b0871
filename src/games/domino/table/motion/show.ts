import type { TableDesk } from '../tableState';

/** Movements and moments that belong together, so that a tap can bring all of them to their end. */
export const createShow = (desk: TableDesk) => {
  const movements: Animation[] = [];
  const moments: (() => void)[] = [];
  return {
    move(element: Element, frames: Keyframe[], options: KeyframeAnimationOptions): Animation {
      const movement = element.animate(frames, { fill: 'both', ...options });
      movements.push(movement);
      return movement;
    },
    at(ms: number, action: () => void): void {
      moments.push(desk.later(ms, action));
    },
    finish(): void {
      for (const movement of movements) movement.finish();
    },
    /** Everything is as it was before. */
    end(): void {
      for (const stop of moments) stop();
      for (const movement of movements) movement.cancel();
    },
  };
};

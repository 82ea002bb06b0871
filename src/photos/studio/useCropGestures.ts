import type { TargetedPointerEvent, TargetedWheelEvent } from 'preact';
import { useRef } from 'preact/hooks';
import type { Frame, Point } from './crop';
import { capturePointer, framePoint } from './framePoint';

/** One step of a wheel, 100 px, zooms by a seventh. */
const WHEEL_ZOOM = 0.0013;

interface Grip {
  from: Point;
  to: Point;
  /** How far the fingers spread. */
  growth?: number;
}

/** The middle of one or two fingers, and how far they are apart. */
const gripOf = ([first, second = first]: readonly Point[]) => ({
  middle: { x: (first!.x + second!.x) / 2, y: (first!.y + second!.y) / 2 },
  spread: Math.hypot(first!.x - second!.x, first!.y - second!.y),
});

/** One finger moves the picture, two also zoom it, as a wheel does. */
export const useCropGestures = (frame: Frame, onGrip: (grip: Grip) => void) => {
  const fingers = useRef(new Map<number, Point>()).current;
  const lift = ({ pointerId }: PointerEvent): void => {
    fingers.delete(pointerId);
  };
  return {
    onPointerDown: (event: TargetedPointerEvent<HTMLElement>) => {
      const point = framePoint(event, event.currentTarget, frame);
      if (!point || fingers.size === 2) return;
      capturePointer(event.currentTarget, event.pointerId);
      fingers.set(event.pointerId, point);
    },
    onPointerMove: (event: TargetedPointerEvent<HTMLElement>) => {
      const point = framePoint(event, event.currentTarget, frame);
      if (!point || !fingers.has(event.pointerId)) return;
      const before = gripOf([...fingers.values()]);
      fingers.set(event.pointerId, point);
      const after = gripOf([...fingers.values()]);
      const growth = before.spread && after.spread ? after.spread / before.spread : 1;
      onGrip({ from: before.middle, to: after.middle, growth });
    },
    onPointerUp: lift,
    onPointerCancel: lift,
    onWheel: (event: TargetedWheelEvent<HTMLElement>) => {
      event.preventDefault();
      const point = framePoint(event, event.currentTarget, frame);
      if (!point) return;
      onGrip({ from: point, to: point, growth: Math.exp(-event.deltaY * WHEEL_ZOOM) });
    },
  };
};

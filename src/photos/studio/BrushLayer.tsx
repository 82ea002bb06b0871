import type { TargetedKeyboardEvent, TargetedPointerEvent } from 'preact';
import { useRef } from 'preact/hooks';
import { clamp } from '../../domain/base/clamp';
import type { Frame, Point } from './crop';
import { capturePointer, framePoint } from './framePoint';
import styles from './PhotoStudio.module.css';

const KEY_STEP = 6;
const ARROWS: Readonly<Record<string, readonly [x: number, y: number]>> = {
  ArrowLeft: [-KEY_STEP, 0],
  ArrowRight: [KEY_STEP, 0],
  ArrowUp: [0, -KEY_STEP],
  ArrowDown: [0, KEY_STEP],
};

interface Props {
  frame: Frame;
  /** Radius of the brush in the frame's pixels. */
  size: number;
  /** Null when the stroke ends. */
  onStroke(point: Point | null): void;
}

/** Lies over the picture, takes strokes by finger, mouse or arrow keys, and shows the brush. */
export function BrushLayer({ frame, size, onStroke }: Props) {
  const layer = useRef<HTMLDivElement>(null);
  const ring = useRef<HTMLElement>(null);
  const at = useRef<Point>({ x: frame.w / 2, y: frame.h / 2 });
  const isPainting = useRef(false);

  // Set directly on the ring, so that it doesn't lag behind the finger.
  const moveTo = (point: Point): void => {
    at.current = point;
    ring.current?.style.setProperty('--x', `${(point.x / frame.w) * 100}%`);
    ring.current?.style.setProperty('--y', `${(point.y / frame.h) * 100}%`);
    if (isPainting.current) onStroke(point);
  };
  const begin = (): void => {
    isPainting.current = true;
    layer.current!.dataset.painting = '';
  };
  const end = (): void => {
    isPainting.current = false;
    delete layer.current?.dataset.painting;
    onStroke(null);
  };

  const onPointer = (event: TargetedPointerEvent<HTMLElement>): void => {
    const point = event.isPrimary && framePoint(event, event.currentTarget, frame);
    if (!point) return;
    if (event.type === 'pointerdown') {
      capturePointer(event.currentTarget, event.pointerId);
      begin();
    }
    moveTo(point);
  };
  const onKeyDown = (event: TargetedKeyboardEvent<HTMLElement>): void => {
    const arrow = ARROWS[event.key];
    // With Alt, an arrow is the browser's "Back".
    if (event.altKey || event.metaKey || (!arrow && event.key !== ' ')) return;
    event.preventDefault();
    if (!arrow) begin();
    const [x, y] = arrow ?? [0, 0];
    moveTo({
      x: clamp(at.current.x + x, 0, frame.w),
      y: clamp(at.current.y + y, 0, frame.h),
    });
  };

  return (
    <div
      ref={layer}
      class={styles.brushLayer}
      role="application"
      aria-label="Brush: arrow keys move it, the space bar paints"
      // biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys work here.
      tabIndex={0}
      onPointerDown={onPointer}
      onPointerMove={onPointer}
      onPointerUp={end}
      onPointerCancel={end}
      onKeyDown={onKeyDown}
      onKeyUp={({ key }) => key === ' ' && end()}
      onBlur={end}
    >
      <i
        ref={ring}
        class={styles.ring}
        style={{ width: `${((size * 2) / frame.w) * 100}%` }}
        aria-hidden="true"
      />
    </div>
  );
}

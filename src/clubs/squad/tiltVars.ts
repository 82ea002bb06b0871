import { clamp } from '../../domain/base/clamp';

/** Degrees from edge to edge of a card. */
const TILT = 16;

type Pointer = Pick<PointerEvent, 'clientX' | 'clientY' | 'pointerType'> & {
  currentTarget: Pick<Element, 'getBoundingClientRect'>;
};

/** From the middle, -0.5 to 0.5. */
const offset = (at: number, from: number, size: number): number =>
  clamp((at - from) / size - 0.5, -0.5, 0.5);

/** How a card leans towards the pointer, and where its light falls; null for a finger. */
export const tiltVars = (event: Pointer): Record<string, string> | null => {
  const { left, top, width, height } = event.currentTarget.getBoundingClientRect();
  if (event.pointerType === 'touch' || !width || !height) return null;
  const x = offset(event.clientX, left, width);
  const y = offset(event.clientY, top, height);
  return {
    '--ry': `${(TILT * x).toFixed(2)}deg`,
    '--rx': `${(-TILT * y).toFixed(2)}deg`,
    '--gx': `${Math.round((x + 0.5) * 100)}%`,
    '--gy': `${Math.round((y + 0.5) * 100)}%`,
  };
};

import type { Frame, Point } from './crop';

interface Pointer {
  clientX: number;
  clientY: number;
}

/** Where a pointer stands in the frame, in its pixels; the screen shows it larger or smaller. */
export const framePoint = (
  { clientX, clientY }: Pointer,
  shown: Element,
  frame: Frame,
): Point | null => {
  const { left, top, width } = shown.getBoundingClientRect();
  if (!width) return null;
  const ratio = frame.w / width;
  return { x: (clientX - left) * ratio, y: (clientY - top) * ratio };
};

/** Later moves belong to this element, wherever the pointer goes. */
export const capturePointer = (element: Element, pointerId: number): void => {
  try {
    element.setPointerCapture(pointerId);
  } catch {
    // The pointer is gone already.
  }
};

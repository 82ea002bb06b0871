import type { Frame, Point } from './crop';

interface Pointer {
  clientX: number;
  clientY: number;
}

/** Where a pointer is in the frame, in the frame's own pixels; on the screen it may be larger or smaller. */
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

/** This element gets all later moves, wherever the pointer goes. */
export const capturePointer = (element: Element, pointerId: number): void => {
  try {
    element.setPointerCapture(pointerId);
  } catch {
    // The pointer has already gone.
  }
};

import type { TargetedEvent } from 'preact';
import { useRef, useState } from 'preact/hooks';
import { type Cut, closeUp } from './cut';

const RESTS_MS = 350;

type OnSlider = (event: TargetedEvent<HTMLInputElement>) => void;

/**
 * Big moves are made on the whole recording. Holding the grip still then allows fine cuts: the wave zooms in until
 * the grip is let go.
 */
export const useCloseUp = (length: number) => {
  const [near, comeNear] = useState<Cut | null>(null);
  const isHeld = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  const onMove: OnSlider = ({ currentTarget: slider }) => {
    clearTimeout(timer.current);
    if (!isHeld.current || near) return;
    timer.current = setTimeout(() => comeNear(closeUp(slider.valueAsNumber, length)), RESTS_MS);
  };
  const letGo = (): void => {
    clearTimeout(timer.current);
    isHeld.current = false;
    comeNear(null);
  };
  return {
    view: near ?? { start: 0, end: length },
    onMove,
    /** For both sliders. */
    grip: {
      onPointerDown: (event: TargetedEvent<HTMLInputElement>) => {
        isHeld.current = true;
        onMove(event);
      },
      onPointerUp: letGo,
      onPointerCancel: letGo,
      onChange: letGo,
    },
  };
};

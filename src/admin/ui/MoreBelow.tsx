import { useEffect, useRef, useState } from 'preact/hooks';
import { liveWatcher } from '../../core/ui/liveWatcher';

const AHEAD = '1200px 0px';

/** How much of a long list is drawn, and a way to draw more. Another `list` starts at its top. */
export const useSteps = (
  step: number,
  list: string,
): readonly [count: number, more: () => void] => {
  const [drawn, draw] = useState({ list, count: step });
  const count = drawn.list === list ? drawn.count : step;
  return [count, () => draw({ list, count: count + step })];
};

/** The end of what a long list has drawn so far. Give it another key for each step. */
export function MoreBelow({ onNear }: { onNear(): void }) {
  const end = useRef<HTMLDivElement>(null);
  useEffect(() => liveWatcher.watch(end.current, isNear => isNear && onNear(), AHEAD), []);
  return <div ref={end} />;
}

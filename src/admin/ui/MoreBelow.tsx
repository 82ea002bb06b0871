import { useEffect, useRef } from 'preact/hooks';
import { liveWatcher } from '../../core/ui/liveWatcher';

const AHEAD = '1200px 0px';

/** The end of what a long list has drawn so far. Give it another key for each step. */
export function MoreBelow({ onNear }: { onNear(): void }) {
  const end = useRef<HTMLDivElement>(null);
  useEffect(() => liveWatcher.watch(end.current, isNear => isNear && onNear(), AHEAD), []);
  return <div ref={end} />;
}

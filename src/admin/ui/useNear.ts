import type { RefObject } from 'preact';
import { useEffect, useState } from 'preact/hooks';
import { liveWatcher } from '../../core/ui/liveWatcher';

/** Whether an element is on the screen or close to it. */
export const useNear = (element: RefObject<Element | null>): boolean => {
  const [isNear, setNear] = useState(false);
  useEffect(() => liveWatcher.watch(element.current, setNear), []);
  return isNear;
};

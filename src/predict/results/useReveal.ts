import { useEffect, useRef, useState } from 'preact/hooks';
import { revealSchedule } from '../../domain/picks/recentResults';
import { capsMotionOff } from '../../effects/sound/engine';

export interface Opening {
  place: number;
  /** Whether it is opened on its own, for the person to watch. */
  solo: boolean;
}

interface Reveal {
  /** How many items are open, counted from the first. */
  opened: number;
  /** The item that is about to open by itself. */
  next: number | null;
  /** Opens all that are still sealed. */
  skip(): void;
  stop(): void;
}

/**
 * Opens a list of sealed items from the top: the first few one by one, the rest together.
 * `onOpen` is told the first item of each step.
 */
export const useReveal = (
  count: number,
  isSealed: boolean,
  onOpen: (opening: Opening) => void,
): Reveal => {
  const [opened, setOpened] = useState(isSealed ? 0 : count);
  const [schedule] = useState(() => revealSchedule(count, capsMotionOff()));
  const timers = useRef<ReturnType<typeof setTimeout>[]>([]);
  const latest = useRef(onOpen);
  latest.current = onOpen;

  const stop = (): void => {
    for (const timer of timers.current) clearTimeout(timer);
    timers.current = [];
  };

  useEffect(() => {
    if (!isSealed) return;
    const times = [...new Set(schedule.map(({ at }) => at))];
    timers.current = times.map(time =>
      setTimeout(() => {
        const step = schedule.filter(({ at }) => at === time);
        const place = schedule.findIndex(({ at }) => at === time);
        setOpened(place + step.length);
        latest.current({ place, solo: step[0]!.solo });
      }, time),
    );
    return stop;
  }, []);

  return {
    opened,
    next: schedule[opened]?.solo ? opened : null,
    skip: () => {
      stop();
      setOpened(count);
      if (opened === 0) latest.current({ place: 0, solo: false });
    },
    stop,
  };
};

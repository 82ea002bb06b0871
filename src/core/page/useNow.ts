import { useLayoutEffect, useState } from 'preact/hooks';
import { pageNow } from './pageClock';

const TICK_MS = 1000;
const STEP_MS = 30_000;

type OnTick = (now: number) => void;
const watchers = new Set<OnTick>();
let sharedNow = 0;
let timer: ReturnType<typeof setInterval> | undefined;

const tick = () => {
  sharedNow = pageNow();
  for (const onTick of watchers) onTick(sharedNow);
};

const watch = (onTick: OnTick) => {
  watchers.add(onTick);
  if (watchers.size === 1) {
    tick();
    timer = setInterval(tick, TICK_MS);
  } else {
    onTick(sharedNow);
  }
  return () => {
    watchers.delete(onTick);
    if (!watchers.size) clearInterval(timer);
  };
};

/** The time by the one clock that all countdowns on a page share, so that they tick together. */
export const useNow = (): number => {
  const [now, setNow] = useState(() => (watchers.size ? sharedNow : pageNow()));
  useLayoutEffect(() => watch(setNow), []);
  return now;
};

/**
 * The same time in steps of half a minute, for whatever opens, closes or gets out of date. It is corrected as soon
 * as the server's time is known, or the device wakes up.
 */
export const useClock = (): number => {
  const [now, setNow] = useState(() => (watchers.size ? sharedNow : pageNow()));
  useLayoutEffect(
    () => watch(time => setNow(shown => (Math.abs(time - shown) < STEP_MS ? shown : time))),
    [],
  );
  return now;
};

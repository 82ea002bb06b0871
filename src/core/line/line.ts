import { useEffect, useRef, useState } from 'preact/hooks';
import type { Stop } from '../../domain/base/dbAdapter';
import { NO_ANSWER } from '../database/noAnswer';

/** The page's line to the database. A break that is over within this time is nobody's business. */
const PATIENCE_MS = 3000;
/** On a slow line, the client's own file takes most of this. */
const FIRST_PATIENCE_MS = 10_000;
/** A question that takes longer than this makes the page look whether there is a line at all. */
const ANSWER_MS = 1500;
/** Where nothing arrives for so long, there is none. */
const SILENCE_MS = 6000;
const ASK_AGAIN_MS = 5000;
/** Longest wait of what only looks good for what is asked. */
const BUSY_MS = 5000;

let isConnected = false;
let isFirstTime = true;
/** In a tunnel the line stays open, and nothing comes through. */
let isSilent = false;
let isAsking = false;
let lastSeen = 0;
let lostSince: number | null = null;
let timer: ReturnType<typeof setTimeout> | undefined;
const watchers = new Set<(since: number | null) => void>();
const waiting = new Set<() => void>();

const show = (since: number | null): void => {
  lostSince = since;
  for (const watcher of watchers) watcher(since);
};

const tellWaiting = (): void => {
  for (const goOn of [...waiting]) goOn();
};

const look = (): void => {
  clearTimeout(timer);
  if (isConnected && !isSilent) show(null);
  // Phones cut off a page that nobody sees; who comes back to it finds the line returning.
  else if (!document.hidden) {
    timer = setTimeout(() => show(lastSeen), isFirstTime ? FIRST_PATIENCE_MS : PATIENCE_MS);
  }
};

let openQuestions = 0;
let isFollowed = false;
const idlers = new Set<() => void>();

const isBusy = (): boolean => openQuestions > 0 || (isFollowed && isFirstTime);

const tellIdlers = (): void => {
  if (isBusy()) return;
  for (const goOn of idlers) goOn();
  idlers.clear();
};

/** For what only looks good: waits while the page connects or has asked for something, but not for long. */
export const afterAnswers = async (): Promise<void> => {
  if (!isBusy()) return;
  await new Promise<void>(resolve => {
    idlers.add(resolve);
    setTimeout(resolve, BUSY_MS);
  });
};

/** Starts to follow the line; `watch` tells when it comes and goes. */
export const followLine = (watch: (tell: (connected: boolean) => void) => unknown): void => {
  lastSeen = Date.now();
  isFollowed = true;
  document.addEventListener('visibilitychange', look);
  look();
  watch(connected => {
    if (isConnected && !connected) lastSeen = Date.now();
    const isBack = connected && !isConnected;
    isConnected = connected;
    isFirstTime &&= !connected;
    look();
    if (isBack) tellWaiting();
    tellIdlers();
  });
};

const isFromServer = (entry: PerformanceEntry): boolean =>
  (entry as PerformanceResourceTiming).transferSize > 0;

/** Whatever arrives proves the line. The small question sees to it that something can. */
const somethingArrives = async (): Promise<boolean> => {
  let observer: PerformanceObserver | undefined;
  const file = new Promise<boolean>(resolve => {
    observer = new PerformanceObserver(list => {
      if (list.getEntries().some(isFromServer)) resolve(true);
    });
    observer.observe({ type: 'resource' });
  });
  const signal = AbortSignal.timeout(SILENCE_MS);
  const answer = fetch('/version.json', { cache: 'no-store', signal }).then(
    ({ ok }) => ok,
    () => false,
  );
  return Promise.race([file, answer]).finally(() => observer?.disconnect());
};

const askForLine = async (since: number): Promise<void> => {
  // A line that is known to be gone comes back with news of its own.
  if (isAsking || !isConnected) return;
  isAsking = true;
  while (isConnected && !(await somethingArrives())) {
    if (!isSilent) show(since);
    isSilent = true;
    await new Promise(resolve => setTimeout(resolve, ASK_AGAIN_MS));
  }
  isAsking = false;
  if (isSilent) {
    isSilent = false;
    look();
    // A line that closed meanwhile tells by itself when it is there again.
    if (isConnected) tellWaiting();
  }
};

/** To be told of every question to the database or the server: one without an answer may mean that the line is gone. */
export const expectAnswer = <T>(answer: Promise<T>): Promise<T> => {
  const asked = Date.now();
  const timer = setTimeout(() => void askForLine(asked), ANSWER_MS);
  openQuestions += 1;
  return answer.finally(() => {
    clearTimeout(timer);
    openQuestions -= 1;
    tellIdlers();
  });
};

/** The answer, or a failure as soon as it is clear that none can come. */
export const unlessLost = async <T>(answer: Promise<T>): Promise<T> => {
  let stop = (): void => {};
  const end = new Promise<never>((_, fail) => {
    const judge = (): void => {
      if (lostSince !== null) fail(new Error(NO_ANSWER));
    };
    // A line that was lost a moment ago may be back.
    const timer = setTimeout(judge, ANSWER_MS);
    watchers.add(judge);
    stop = () => {
      clearTimeout(timer);
      watchers.delete(judge);
    };
  });
  return Promise.race([answer, end]).finally(stop);
};

/** Hears each time that the line is there again. */
export const onReconnect = (listener: () => void): Stop => {
  waiting.add(listener);
  return () => {
    waiting.delete(listener);
  };
};

/** The same for a component: what it could not get confirmed has arrived by then, or was refused. */
export const useReconnect = (listener: () => void): void => {
  const latest = useRef(listener);
  latest.current = listener;
  useEffect(() => onReconnect(() => latest.current()), []);
};

/** Hears since when nothing new can arrive, in device time; null once the line holds again. */
export const watchLine = (watcher: (since: number | null) => void): Stop => {
  watchers.add(watcher);
  return () => {
    watchers.delete(watcher);
  };
};

/** For a component. */
export const useLostSince = (): number | null => {
  const [since, setSince] = useState(lostSince);
  useEffect(() => {
    setSince(lostSince);
    return watchLine(setSince);
  }, []);
  return since;
};

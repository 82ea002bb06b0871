import { useEffect, useRef, useState } from 'preact/hooks';
import type { Stop } from '../../domain/base/dbAdapter';
import { feelLine, followFiles } from './feelLine';
import { NO_ANSWER } from './noAnswer';

/**
 * The page's line, to the database and to the server. A slow one works and is never called lost; in a tunnel,
 * connections stay open, but nothing comes through.
 */

/** If an answer, or reconnecting to the database, takes longer than this, the page tests its line. */
const ASK_MS = 2000;
const ASK_AGAIN_MS = 3000;
/** How long the page's own small test request may take on a good line. */
const LATE_MS = 2500;
/** More time at the start, when the database's client itself is still being loaded. */
const FIRST_TIME_MS = 10_000;
/** How long decoration waits for one request at most. */
const BUSY_MS = 8000;

interface LineNews {
  /** Answers are late, or nothing comes at all. */
  trouble: 'slow' | 'lost' | null;
  /** Since when there can't have been any news from the database, in device time. */
  since: number | null;
}

let news: LineNews = { trouble: null, since: null };
const watchers = new Set<() => void>();
const waiting = new Set<() => void>();

/** Requests without an answer, and when they were sent. */
const questions = new Map<object, number>();
/** Since when nothing has arrived, in device time: a request that was given up without an answer proves no line. */
let silentSince = Number.POSITIVE_INFINITY;
let isFollowed = false;
let isConnected = false;
let isFirstTime = true;
let lastSeen = 0;

/** The database isn't connected. */
export const isAway = (): boolean => isFollowed && !isConnected;
const isWaiting = (): boolean =>
  isAway() || questions.size > 0 || silentSince < Number.POSITIVE_INFINITY;
const endSilence = (): void => {
  silentSince = Number.POSITIVE_INFINITY;
};

const tellWaiting = (): void => {
  for (const goOn of [...waiting]) goOn();
};

const say = (trouble: LineNews['trouble']): void => {
  const before = news;
  const asked = isAway() ? [lastSeen] : [silentSince, ...questions.values()];
  const isStale = trouble === 'lost' || (trouble === 'slow' && isAway());
  const since = isStale ? (before.since ?? Math.min(Date.now(), ...asked)) : null;
  if (trouble === before.trouble && since === before.since) return;
  news = { trouble, since };
  for (const watcher of watchers) watcher();
  // If the database was gone as well, its own return tells them.
  if (before.trouble === 'lost' && trouble !== 'lost' && isConnected) tellWaiting();
};

/** The line works, but reconnecting to the database still takes long. */
const isLongAway = (): boolean =>
  isAway() && Date.now() - lastSeen >= (isFirstTime ? FIRST_TIME_MS : ASK_MS + LATE_MS);

let connectAnew = (): void => {};
let isLooking = false;
let again: ReturnType<typeof setTimeout> | undefined;

const look = async (): Promise<void> => {
  // Phones cut the connection of a page that nobody sees.
  if (!isFollowed || isLooking || document.hidden) return;
  clearTimeout(again);
  isLooking = true;
  const timer = setTimeout(() => {
    if (isWaiting() && news.trouble !== 'lost') say('slow');
  }, LATE_MS);
  const wait = await feelLine();
  clearTimeout(timer);
  isLooking = false;
  if (wait !== null) endSilence();
  // The database's attempt began on another network, and would hang for half a minute.
  if (wait !== null && wait < LATE_MS && isLongAway()) connectAnew();
  if (wait === null && (isWaiting() || news.trouble === 'lost')) say('lost');
  else say(isWaiting() && (wait! >= LATE_MS || isLongAway()) ? 'slow' : null);
  if (isWaiting() || news.trouble === 'lost') again = setTimeout(look, ASK_AGAIN_MS);
};

const lookAfter = (ms: number): void => {
  clearTimeout(again);
  again = setTimeout(look, ms);
};

const idlers = new Set<() => void>();

const isBusy = (): boolean => questions.size > 0 || (isFollowed && isFirstTime);

const tellIdlers = (): void => {
  if (isBusy()) return;
  for (const goOn of idlers) goOn();
  idlers.clear();
};

/**
 * For decoration: waits while the page is connecting or has open requests, but not for long. On a long-distance
 * line, one request follows another, as in a sign-in: then it waits for the last one as well.
 */
export const afterAnswers = async (): Promise<void> => {
  if (!isBusy()) return;
  await new Promise<void>(resolve => {
    const giveUp = (): void => {
      if (!idlers.has(resolve)) return;
      const left = Math.max(0, ...questions.values()) + BUSY_MS - Date.now();
      if (left > 0) setTimeout(giveUp, left);
      else resolve();
    };
    idlers.add(resolve);
    setTimeout(giveUp, BUSY_MS);
  });
};

/** Starts following the line; `watch` reports when it comes and goes, and `reconnect` gives up a hanging attempt. */
export const followLine = (
  watch: (tell: (connected: boolean) => void) => unknown,
  reconnect = connectAnew,
): void => {
  isFollowed = true;
  connectAnew = reconnect;
  lastSeen = Date.now();
  followFiles();
  lookAfter(FIRST_TIME_MS);
  document.addEventListener('visibilitychange', () => {
    if (isWaiting() || news.trouble) lookAfter(ASK_MS);
  });
  watch(connected => {
    if (connected === isConnected) return;
    isConnected = connected;
    if (connected) {
      isFirstTime = false;
      endSilence();
      const wasLost = news.trouble === 'lost';
      say(null);
      // After a lost line, `say` has already told them.
      if (!wasLost) tellWaiting();
    } else {
      lastSeen = Date.now();
      lookAfter(ASK_MS);
    }
    tellIdlers();
  });
};

/**
 * Every request to the database or the server goes through this: one without an answer may mean that the line is
 * gone. `isProof` says whether an answer can only have come from the server.
 */
export const expectAnswer = async <T>(
  answer: Promise<T>,
  isProof: (value: T) => boolean = () => false,
): Promise<T> => {
  const question = {};
  const asked = Date.now();
  questions.set(question, asked);
  const timer = setTimeout(look, ASK_MS);
  const end = (): void => {
    clearTimeout(timer);
    questions.delete(question);
    if (news.trouble === 'slow' && !isWaiting()) say(null);
    tellIdlers();
  };
  try {
    const value = await answer;
    endSilence();
    if (news.trouble === 'lost' && isProof(value)) say(null);
    return value;
  } catch (error) {
    if (Date.now() - asked >= ASK_MS) silentSince = Math.min(silentSince, asked);
    throw error;
  } finally {
    end();
  }
};

/** The answer, or a failure as soon as it is clear that none can come. */
export const unlessLost = async <T>(answer: Promise<T>): Promise<T> => {
  let stop = (): void => {};
  if (news.trouble === 'lost') void look();
  const end = new Promise<never>((_, fail) => {
    const asked = Date.now();
    const judge = (): void => {
      // A line that was lost a moment ago may be back.
      if (news.trouble === 'lost' && Date.now() - asked >= ASK_MS) fail(new Error(NO_ANSWER));
    };
    const timer = setTimeout(judge, ASK_MS);
    watchers.add(judge);
    stop = () => {
      clearTimeout(timer);
      watchers.delete(judge);
    };
  });
  return Promise.race([answer, end]).finally(stop);
};

/** Fails if the line is lost: nothing has been sent then that could still arrive. */
export const unlessCut = (): Promise<void> =>
  unlessLost(
    new Promise<void>(resolve => {
      const judge = (): void => {
        if (news.trouble === 'lost') return;
        watchers.delete(judge);
        resolve();
      };
      watchers.add(judge);
      judge();
    }),
  );

/** Calls the listener each time that the line is back. */
export const onReconnect = (listener: () => void): Stop => {
  waiting.add(listener);
  return () => {
    waiting.delete(listener);
  };
};

/** Settles once the database is connected: until then, whatever is written stays with its client. */
export const whenConnected = async (): Promise<void> => {
  if (!isAway()) return;
  let stop = (): void => {};
  await new Promise<void>(done => {
    stop = onReconnect(done);
  });
  stop();
};

/** `onReconnect` for a component. */
export const useReconnect = (listener: () => void): void => {
  const latest = useRef(listener);
  latest.current = listener;
  useEffect(() => onReconnect(() => latest.current()), []);
};

/** Tells the watcher since when nothing new can have arrived, in device time; null once the line is back. */
export const watchLine = (watcher: (since: number | null) => void): Stop => {
  const tell = (): void => watcher(news.since);
  watchers.add(tell);
  return () => {
    watchers.delete(tell);
  };
};

/** For a component: the state of the line. */
export const useLine = (): LineNews => {
  const [shown, show] = useState(news);
  useEffect(() => {
    const tell = (): void => show(news);
    tell();
    watchers.add(tell);
    return () => void watchers.delete(tell);
  }, []);
  return shown;
};

/** For a component: since when nothing new can have arrived. */
export const useLostSince = (): number | null => useLine().since;

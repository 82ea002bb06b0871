import { useEffect, useState } from 'preact/hooks';
import { inTime, onRecovery } from '../../core/line/lostReads';
import type { Services } from '../../core/services';
import type { VideoRun } from '../../core/stores/channelFeeds';
import type { SourceVideo } from '../../providers/sourceFeeds';

/** How long the page says that something new has come. */
const NEWS_MS = 6000;

export interface Feed {
  /** Null until the videos are known. */
  items: readonly SourceVideo[] | null;
  hasFailed: boolean;
  isChecking: boolean;
  hasNews: boolean;
  /** The server's last visit to the channels. */
  run: VideoRun | null;
  /** Reads the channels' videos now, past every cache. */
  check(): void;
}

/** The videos of all channels, kept up to date while the page is open. */
export const useFeed = (matches: Services['matches']): Feed => {
  const [items, setItems] = useState<readonly SourceVideo[] | null>(
    () => matches.peekSourceFeeds()?.items ?? null,
  );
  const [hasFailed, setFailed] = useState(false);
  const [checks, setChecks] = useState(0);
  const [isChecking, setChecking] = useState(false);
  const [arrivals, setArrivals] = useState(0);
  const [hasNews, setNews] = useState(false);
  const [run, setRun] = useState<VideoRun | null>(null);

  useEffect(() => {
    let isCurrent = true;
    const force = checks > 0;
    setChecking(force);
    const reading = matches.fetchSourceFeeds({ force }).then(feeds => {
      // Even an answer that comes after the time-out counts.
      if (!isCurrent) return;
      setItems(feeds.items);
      setFailed(false);
    });
    inTime(reading)
      .catch(() => {
        if (!isCurrent) return;
        setItems(known => known ?? []);
        setFailed(true);
      })
      .finally(() => isCurrent && setChecking(false));
    return () => {
      isCurrent = false;
    };
  }, [matches, checks]);

  const refresh = (): Promise<void> =>
    matches.fetchSourceFeeds().then(
      feeds => {
        setItems(feeds.items);
        setFailed(false);
      },
      () => {},
    );
  useEffect(() => (hasFailed ? onRecovery(refresh) : undefined), [matches, hasFailed]);

  useEffect(() => {
    const stopFeeds = matches.watchSourceFeeds(feeds => {
      setItems(feeds.items);
      setFailed(false);
      setArrivals(count => count + 1);
    });
    const stopRuns = matches.subscribeVideoRun(setRun);
    const onReturn = (): void => {
      if (!document.hidden) void refresh();
    };
    document.addEventListener('visibilitychange', onReturn);
    return () => {
      stopFeeds();
      stopRuns();
      document.removeEventListener('visibilitychange', onReturn);
    };
  }, [matches]);

  useEffect(() => {
    if (!arrivals) return;
    setNews(true);
    const timer = setTimeout(() => setNews(false), NEWS_MS);
    return () => clearTimeout(timer);
  }, [arrivals]);

  return {
    items,
    hasFailed,
    isChecking,
    hasNews,
    run,
    check: () => setChecks(count => count + 1),
  };
};

import { useEffect, useMemo, useState } from 'preact/hooks';
import { pageNow } from '../../core/page/pageClock';
import { useClock } from '../../core/page/useNow';
import { clearInbox, inboxClearedAt, readInbox, watchInbox } from '../../core/push/inbox';
import { type DeviceInboxEntry, mergeInbox } from '../../domain/alerts/inbox';

/** All alerts of the person, from this device and from the server; undefined until the device has answered. */
export const useInbox = (server: unknown) => {
  const [device, show] = useState<{ entries: DeviceInboxEntry[]; clearedAt: number }>();
  useEffect(() => {
    let alive = true;
    const reload = async (): Promise<void> => {
      const entries = await readInbox();
      if (alive) show({ entries, clearedAt: inboxClearedAt() });
    };
    void reload();
    const stop = watchInbox(reload);
    return () => {
      alive = false;
      stop();
    };
  }, []);
  // If the device can't store when it was cleared, this screen still remembers.
  const [clearedHere, setClearedHere] = useState(0);
  const now = useClock();
  const entries = useMemo(
    () =>
      device && mergeInbox(device.entries, server, Math.max(device.clearedAt, clearedHere), now),
    [device, server, clearedHere, now],
  );
  return {
    entries,
    clear: (): void => {
      setClearedHere(pageNow());
      void clearInbox();
    },
  };
};

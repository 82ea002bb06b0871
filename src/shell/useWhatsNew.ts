import { useCallback, useEffect, useState } from 'preact/hooks';
import { readText, writeText } from '../core/device/deviceStorage';
import { onRequest } from '../core/page/requests';
import { OPEN_NEWS_EVENT } from '../domain/app/appEvents';
import {
  type Audience,
  NEWEST_CHANGE_ID,
  whatsNewKey,
  whatsNewState,
} from '../domain/app/audience';

interface News {
  /** Only what is new to this person, or everything. */
  mode: 'auto' | 'all' | null;
  lastSeen: number;
}

const storeId = (name: string, id: number): void => writeText(whatsNewKey(name), String(id));

/** When the release notes open: by themselves once for each build, and whenever somebody asks. */
export const useWhatsNew = (name: string, level: Audience) => {
  const [news, show] = useState<News>({ mode: null, lastSeen: NEWEST_CHANGE_ID });

  useEffect(() => {
    const { seen, save, popup } = whatsNewState(readText(whatsNewKey(name)), level);
    if (save) storeId(name, seen);
    show(({ mode }) => ({ mode: popup ? 'auto' : mode, lastSeen: seen }));
  }, [name, level]);

  useEffect(() => {
    const openAll = (): void => show(({ lastSeen }) => ({ mode: 'all', lastSeen }));
    return onRequest(OPEN_NEWS_EVENT, openAll);
  }, []);

  const close = useCallback(() => {
    storeId(name, NEWEST_CHANGE_ID);
    show({ mode: null, lastSeen: NEWEST_CHANGE_ID });
  }, [name]);

  /** They could not be shown, so they come again. */
  const giveUp = (): void => show(({ lastSeen }) => ({ mode: null, lastSeen }));

  return { ...news, close, giveUp };
};

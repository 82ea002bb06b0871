import { useEffect, useState } from 'preact/hooks';
import { readJson, readText, writeText } from '../core/device/deviceStorage';
import { OneLine } from '../core/ui/OneLine';
import { notePageMove, useNoteChange } from '../core/ui/strayTap';
import { useStill } from '../core/ui/useStill';
import { type Announcement, isBannerActive, normalizeControls } from '../domain/app/appControls';
import styles from './AnnouncementBar.module.css';

const BANNER_SEEN_KEY = 'trovalo-banner-seen';
/** The last announcement that this device was told: the page starts with it, and need not move for it. */
const BANNER_LAST_KEY = 'trovalo-banner-last';
const REST_MS = 2000;

const lastBanner = (): Announcement | null =>
  normalizeControls({ banner: readJson(BANNER_LAST_KEY) }).banner;

/** The owner's announcement, until this device has dismissed it; undefined while it isn't known. */
export function AnnouncementBar({ banner }: { banner: Announcement | null | undefined }) {
  const [last] = useState(lastBanner);
  const [seen, setSeen] = useState(() => readText(BANNER_SEEN_KEY) ?? '');
  useEffect(() => {
    if (banner !== undefined) writeText(BANNER_LAST_KEY, JSON.stringify(banner));
  }, [banner]);

  // An announcement moves the whole page, so it waits until nobody is touching it.
  const shown = useStill(banner === undefined ? last : banner, { restMs: REST_MS, choice: seen });
  const isShown = Boolean(shown && isBannerActive(shown) && shown.id !== seen);
  useNoteChange(isShown, notePageMove);
  if (!shown || !isShown) return null;

  const dismiss = (): void => {
    setSeen(shown.id);
    writeText(BANNER_SEEN_KEY, shown.id);
  };
  return (
    <div class={`${styles.announcement} ${shown.id === last?.id ? '' : styles.late}`}>
      <div class={`${styles.bar} ${shown.tone === 'warn' ? styles.warn : ''}`} role="status">
        <OneLine>
          {shown.tone === 'warn' ? '⚠️' : '📣'} {shown.text}
        </OneLine>
        <button type="button" class="icon-btn" aria-label="Dismiss" onClick={dismiss}>
          ✕
        </button>
      </div>
    </div>
  );
}

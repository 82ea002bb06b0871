import { useState } from 'preact/hooks';
import { readText, writeText } from '../core/deviceStorage';
import { type Announcement, isBannerActive } from '../domain/appControls';

const BANNER_SEEN_KEY = 'trovalo-banner-seen';

/** The owner's announcement, until this device has dismissed it. */
export function AnnouncementBar({ banner }: { banner: Announcement | null | undefined }) {
  const [seen, setSeen] = useState(() => readText(BANNER_SEEN_KEY) ?? '');
  if (!banner || !isBannerActive(banner) || banner.id === seen) return null;

  const dismiss = (): void => {
    setSeen(banner.id);
    writeText(BANNER_SEEN_KEY, banner.id);
  };
  return (
    <div class="announcement-place">
      <div class={`announcement ${banner.tone}`} role="status">
        <p>
          {banner.tone === 'warn' ? '⚠️' : '📣'} {banner.text}
        </p>
        <button type="button" class="icon-btn" aria-label="Dismiss" onClick={dismiss}>
          ✕
        </button>
      </div>
    </div>
  );
}

import { type Announcement, isBannerActive } from '../../domain/app/appControls';

const END = { dateStyle: 'medium', timeStyle: 'short' } as const;

/** Whether people see it, and until when. */
export const bannerState = (banner: Announcement, now: number) => {
  const isActive = isBannerActive(banner, now);
  return {
    isActive,
    heading: isActive ? 'Showing now' : 'Expired (nobody sees it)',
    end: banner.pinned ? '📌 pinned' : `ends ${new Date(banner.until).toLocaleString([], END)}`,
  };
};
